import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { useEffect, useState, type ComponentRef, type Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/forms/Button';
import { Tick } from '@/components/forms/Tick';
import { Text, TextInput, type TextInputProps } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { keepToastsAbove } from '@/core/toast';

export type InputRef = ComponentRef<typeof TextInput>;

interface TrialCardProps {
  type?: string;
  city?: string;
  dealer?: string;
  onOpen: (sheet: 'type' | 'city' | 'dealer') => void;
  /** While the phone's position could still be had. */
  onPlace?: () => void;
  phone: string;
  onPhone: (text: string) => void;
  /** Missing where none is asked for. */
  code?: string;
  onCode: (text: string) => void;
  codeInput: Ref<InputRef>;
  codeButton: string;
  onRequestCode?: () => void;
  agreed: boolean;
  onAgree: () => void;
  onPolicy: () => void;
  busy: boolean;
  onSubmit: () => void;
}

/** The form of a test drive, over the picture. */
export function TrialCard({
  type,
  city,
  dealer,
  onOpen,
  onPlace,
  phone,
  onPhone,
  code,
  onCode,
  codeInput,
  codeButton,
  onRequestCode,
  agreed,
  onAgree,
  onPolicy,
  busy,
  onSubmit,
}: TrialCardProps) {
  const { bottom } = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  useEffect(() => keepToastsAbove(height), [height]);
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.card, { paddingBottom: bottom + getScaleWidth(16) }]}
    >
      <Text style={styles.title} accessibilityRole="header">
        预约试用
      </Text>
      <View style={styles.row}>
        <Choice label="试用车系" value={type} placeholder="请选择" onPress={() => onOpen('type')} />
        <Choice label="预约城市" value={city} placeholder="请选择" onPress={() => onOpen('city')} />
      </View>
      <View style={styles.row}>
        <Choice label="预约门店" value={dealer} placeholder="请选择经销商" onPress={() => onOpen('dealer')} />
        {onPlace && (
          <Pressable accessibilityRole="button" onPress={onPlace} style={styles.link}>
            <Text style={styles.linkText}>获取位置</Text>
          </Pressable>
        )}
      </View>
      <View style={styles.row}>
        <Entry
          label="联系电话"
          value={phone}
          onChangeText={onPhone}
          autoComplete="tel"
          textContentType="telephoneNumber"
        />
        {code !== undefined && (
          <>
            <Entry
              ref={codeInput}
              label="验证码"
              value={code}
              maxLength={6}
              onChangeText={onCode}
              autoComplete="one-time-code"
              textContentType="oneTimeCode"
            />
            <Pressable
              accessibilityRole="button"
              disabled={!onRequestCode}
              onPress={onRequestCode}
              style={styles.link}
            >
              <Text style={[styles.linkText, !onRequestCode && styles.placeholder]}>{codeButton}</Text>
            </Pressable>
          </>
        )}
      </View>
      <View style={styles.consent}>
        <Pressable
          accessibilityRole="checkbox"
          accessibilityLabel="同意隐私政策"
          aria-checked={agreed}
          onPress={onAgree}
          style={styles.check}
        >
          <Tick checked={agreed} size={getScaleWidth(18)} />
          <Text style={styles.consentText}>我已阅读并同意</Text>
        </Pressable>
        <Pressable accessibilityRole="link" onPress={onPolicy} style={styles.check}>
          <Text style={[styles.consentText, styles.policy]}>《栎澄汽车隐私政策》</Text>
        </Pressable>
      </View>
      <Button text="立即预约" loading={busy} onPress={onSubmit} style={styles.submit} />
    </View>
  );
}

interface ChoiceProps {
  label: string;
  value?: string;
  placeholder: string;
  onPress: () => void;
}

const Choice = ({ label, value, placeholder, onPress }: ChoiceProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={`${label}，${value || placeholder}`}
    onPress={onPress}
    style={({ pressed }) => [styles.field, pressed && styles.pressed]}
  >
    <Text style={styles.label}>{label}</Text>
    <View style={styles.choice}>
      <Text style={[styles.value, !value && styles.placeholder]} numberOfLines={1}>
        {value || placeholder}
      </Text>
      <IconChevronRight size={getScaleWidth(16)} strokeWidth={1.5} color={colors.textPlaceholder} />
    </View>
  </Pressable>
);

const Entry = ({ label, ...input }: TextInputProps & { label: string }) => (
  <View style={styles.field}>
    <Text style={styles.label}>{label}</Text>
    <TextInput
      accessibilityLabel={label}
      placeholder="请输入"
      placeholderTextColor={colors.textPlaceholder}
      keyboardType="phone-pad"
      {...input}
      style={styles.entry}
    />
  </View>
);

const styles = StyleSheet.create({
  card: {
    paddingTop: getScaleWidth(18),
    paddingHorizontal: getScaleWidth(18),
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  title: { fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.text },
  row: {
    minHeight: getScaleWidth(70),
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: getScaleWidth(12),
    paddingBottom: getScaleWidth(6),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  field: { flex: 1, minWidth: 0 },
  pressed: { opacity: 0.6 },
  label: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(18), color: colors.textFaint },
  choice: { height: getScaleWidth(36), flexDirection: 'row', alignItems: 'center' },
  value: { flex: 1, fontSize: getScaleWidth(15), color: colors.text },
  placeholder: { color: colors.textPlaceholder },
  entry: { height: getScaleWidth(36), padding: 0, fontSize: getScaleWidth(15), color: colors.text },
  link: { height: 44, justifyContent: 'center' },
  linkText: { fontSize: getScaleWidth(13), color: colors.blue },
  consent: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
  check: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  consentText: { fontSize: getScaleWidth(12), color: colors.textMuted },
  policy: { color: colors.blue },
  submit: { width: '100%', marginLeft: 0 },
});

import IconX from '@tabler/icons-react-native/IconX';
import { useRef, useState, type ComponentRef } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Comments } from '@/api/assistant';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { IconButton } from '@/components/forms/IconButton';
import { TouchArea } from '@/components/forms/TouchArea';
import { Text, TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';

const types = [
  { type: 'harmful', label: '有害/不安全' },
  { type: 'fake', label: '虚假信息' },
  { type: 'unhelpful', label: '没有帮助' },
  { type: 'other', label: '其他' },
];

interface FeedbackModelProps {
  open: boolean;
  /** What the cloud has not taken before. */
  draft?: Comments;
  onSubmit: (comments: Comments) => void;
  onClose: () => void;
}

/** Asks why an answer didn't help. */
export function FeedbackModel({ open, onClose, ...form }: FeedbackModelProps) {
  const close = () => {
    Keyboard.dismiss();
    onClose();
  };
  return (
    <Overlay name="反馈" visible={open} onClose={close} align="flex-end">
      <Form {...form} onClose={close} />
    </Overlay>
  );
}

function Form({ draft, onSubmit, onClose }: Omit<FeedbackModelProps, 'open'>) {
  const { bottom } = useSafeAreaInsets();
  const [type, setType] = useState(draft?.type);
  const [text, setText] = useState(draft?.text ?? '');
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const submit = () => {
    if (!type) return showToast('请选择反馈类型');
    if (!text) return showToast('请输入反馈内容');
    onSubmit({ type, text });
    onClose();
  };
  return (
    <TouchArea
      // In a browser a tap on the field is one on the sheet as well.
      onPress={({ target }) => target !== field.current && Keyboard.dismiss()}
      style={[styles.sheet, { paddingBottom: bottom + getScaleWidth(16) }]}
    >
      <View style={styles.head}>
        <Text style={styles.title} accessibilityRole="header">
          反馈
        </Text>
        <IconButton label="关闭" size={getScaleWidth(20)} onPress={onClose} style={styles.close}>
          <IconX size={getScaleWidth(20)} color={colors.textMuted} strokeWidth={1.6} />
        </IconButton>
      </View>
      <View style={styles.types} role="radiogroup" aria-label="反馈类型">
        {types.map(({ type: own, label }) => (
          <Pressable
            key={own}
            role="radio"
            aria-checked={own === type}
            onPress={() => setType(own)}
            hitSlop={getScaleWidth(5)}
            style={[styles.type, own === type && styles.chosen]}
          >
            <Text style={[styles.typeText, own === type && styles.chosenText]}>{label}</Text>
          </Pressable>
        ))}
      </View>
      <TextInput
        ref={field}
        style={styles.input}
        value={text}
        onChangeText={setText}
        multiline
        numberOfLines={7}
        placeholder="我们想知道您对此回答不满意的原因，您认为更好的回答是什么？"
        placeholderTextColor={colors.textPlaceholder}
        accessibilityLabel="反馈内容"
      />
      <Button text="提交" onPress={submit} style={styles.submit} />
    </TouchArea>
  );
}

const GAP = getScaleWidth(14);

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    borderTopLeftRadius: getScaleWidth(8),
    borderTopRightRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  head: {
    height: getScaleWidth(50),
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  title: { fontSize: getScaleWidth(16), fontWeight: '500', color: colors.text },
  close: { position: 'absolute', right: GAP },
  types: { flexDirection: 'row', flexWrap: 'wrap', gap: getScaleWidth(8), margin: GAP },
  type: {
    height: getScaleWidth(34),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.stripe,
  },
  chosen: { backgroundColor: colors.blue },
  typeText: { fontSize: getScaleWidth(14), color: colors.text },
  chosenText: { color: colors.white },
  input: {
    height: getScaleWidth(136),
    marginHorizontal: GAP,
    padding: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.panel,
    fontSize: getScaleWidth(14),
    color: colors.text,
    textAlignVertical: 'top',
  },
  submit: { width: 'auto', marginTop: GAP, marginHorizontal: GAP, marginLeft: GAP },
});

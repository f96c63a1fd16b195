import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqFeedback } from '@/api/afterSales';
import { Button } from '@/components/forms/Button';
import { FormScroll } from '@/components/forms/FormScroll';
import { LinkRow } from '@/components/forms/LinkRow';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { PictureTiles } from '@/components/pictures/PictureTiles';
import { usePictureUploads } from '@/components/pictures/usePictureUploads';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { TypeModel } from './feedback/TypeModel';
import { Section } from './Section';
import { TextBox } from './TextBox';

const LONGEST = 500;
const FAILED = '网络错误';

/** A complaint or a suggestion. */
export default function Feedback({ navigation }: ScreenProps<'Feedback'>) {
  const [type, setType] = useState('');
  const [content, setContent] = useState('');
  const [isChoosing, setChoosing] = useState(false);
  const pictures = usePictureUploads('feedback/');
  const { busy, run } = useAction();
  const { bottom } = useSafeAreaInsets();

  const submit = () => {
    Keyboard.dismiss();
    if (pictures.uploading) return showToast('图片上传中，请稍候');
    if (!type) return showToast('请选择投诉类型');
    return run(
      async (isHere) => {
        const reply = await reqFeedback({ type, content, images: pictures.addresses.join(',') });
        accepted(reply, FAILED, { always: true });
        if (!isHere()) return;
        showToast('反馈成功');
        leaveScreen(navigation);
      },
      { change: '提交投诉建议', failed: FAILED },
    );
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="投诉建议" />
      <FormScroll contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(24) }]}>
        <View style={styles.type}>
          <LinkRow
            text="投诉类型"
            required
            value={type}
            placeholder="请选择"
            onPress={() => {
              Keyboard.dismiss();
              setChoosing(true);
            }}
          />
        </View>
        <Section title="问题描述" required>
          <TextBox
            label="问题描述"
            lines={7}
            maxLength={LONGEST}
            placeholder="您可以将您的问题和诉求在这里描述，我们将竭诚为您提供更优质的产品体验。"
            value={content}
            onChangeText={setContent}
            style={styles.text}
          />
          <Text style={styles.count}>
            {content.length}/{LONGEST}
          </Text>
        </Section>
        <Section title="图片">
          <View style={styles.pictures}>
            <PictureTiles pictures={pictures} most={2} noticeKey="feedbackPModalType" />
          </View>
        </Section>
        <View>
          <Text style={styles.noteTitle}>温馨提示</Text>
          <Text style={styles.note}>1.仅支持上传jpg、png格式的图片</Text>
          <Text style={styles.note}>2.最多只能上传2张图片</Text>
          <Text style={styles.note}>3.每张图片不能超过10MB</Text>
        </View>
        <Button
          text="提交"
          disabled={!content.trim()}
          loading={busy}
          onPress={submit}
          style={styles.submit}
        />
      </FormScroll>
      <TypeModel
        open={isChoosing}
        onClose={() => setChoosing(false)}
        onSubmit={(chosen) => {
          setChoosing(false);
          setType(chosen);
        }}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  type: { borderRadius: getScaleWidth(12), overflow: 'hidden' },
  text: { marginBottom: 0 },
  count: {
    paddingVertical: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(14),
    fontSize: getScaleWidth(12),
    fontVariant: ['tabular-nums'],
    textAlign: 'right',
    color: colors.textFaint,
  },
  pictures: { paddingHorizontal: getScaleWidth(14), paddingBottom: getScaleWidth(14) },
  noteTitle: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(22), color: colors.textMuted },
  note: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(20), color: colors.textFaint },
  submit: { alignSelf: 'center', marginTop: getScaleWidth(8), marginLeft: 0 },
});

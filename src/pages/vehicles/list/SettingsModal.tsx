import { useImperativeHandle, useState, type Ref } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { getVehicleCustomNumberingSetting, reqVehicleCustomNumberingSetting } from '@/api/vehicleInfo';
import { Overlay } from '@/components/dialogs/Overlay';
import { useNewest } from '@/core/newest';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { takeUserTurns } from '@/core/userTurns';
import { useAction } from '@/core/useAction';
import { changeUserInfo } from '@/store/models/mineModel';
import { ConfirmCard } from '../ConfirmCard';

export interface SettingsHandle {
  showModal(visible: boolean): void;
}

type NumberChoice = 'selfNumber' | 'licensePlate';

const choices = [
  {
    key: 'selfNumber',
    label: '自编号',
    picture: require('@/assets/images/vehicles/number_custom.png'),
    selected: require('@/assets/images/vehicles/number_custom_selected.png'),
  },
  {
    key: 'licensePlate',
    label: '车牌号',
    picture: require('@/assets/images/vehicles/number_plate.png'),
    selected: require('@/assets/images/vehicles/number_plate_selected.png'),
  },
] as const;

/** Each confirmed choice goes out, and the last one stays. */
const inTurn = takeUserTurns();

/** By which number the user knows his vehicles, in the whole app. */
export function SettingsModal({ shareRef }: { shareRef?: Ref<SettingsHandle> }) {
  const [visible, setVisible] = useState(false);
  const [known, setKnown] = useState<NumberChoice>('licensePlate');
  const [choice, setChoice] = useState<NumberChoice>('licensePlate');
  const begin = useNewest();
  const { run } = useAction();

  useImperativeHandle(shareRef, () => ({
    async showModal(isVisible) {
      const isNewest = begin();
      setVisible(isVisible);
      if (!isVisible) return;
      setChoice(known);
      const reply = await getVehicleCustomNumberingSetting().catch(() => undefined);
      if (!reply || !isNewest()) return;
      const answer = reply.code === 200 && reply.data === 1 ? 'selfNumber' : 'licensePlate';
      setKnown(answer);
      // The user may have been quicker than the answer.
      setChoice((current) => (current === known ? answer : current));
    },
  }));

  const close = () => setVisible(false);
  const submit = () => {
    close();
    const isShowId = choice === 'selfNumber';
    void run(
      async (isHere) => {
        await inTurn(async () => {
          accepted(await reqVehicleCustomNumberingSetting(isShowId ? 1 : 0), '切换失败');
          await changeUserInfo({ isShowId });
        });
        if (isHere()) showToast('切换成功');
      },
      { order: Date.now(), change: `默认显示${isShowId ? '自编号' : '车牌号'}`, failed: '切换失败' },
    );
  };

  return (
    <Overlay name="默认显示" visible={visible} onClose={close}>
      <ConfirmCard title="默认显示" onCancel={close} onConfirm={submit}>
        <View style={styles.choices}>
          {choices.map(({ key, label, picture, selected }) => (
            <Pressable
              key={key}
              accessibilityRole="radio"
              accessibilityLabel={label}
              aria-checked={choice === key}
              onPress={() => setChoice(key)}
            >
              <Image source={choice === key ? selected : picture} style={styles.picture} />
            </Pressable>
          ))}
        </View>
      </ConfirmCard>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  choices: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: getScaleWidth(15),
    marginVertical: getScaleWidth(20),
  },
  picture: { width: getScaleWidth(120), height: getScaleWidth(93) },
});

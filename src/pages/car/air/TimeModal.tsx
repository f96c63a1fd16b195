/*
 * Lets the user pick a whole number of minutes from 5 to 15 on a wheel, in an overlay at the
 * bottom of the screen. The wheel works with positions in a fixed list, so the given time becomes
 * an index on the way in and the index becomes minutes again on the way out. The parent owns
 * `visible` and hears of closing and of the result through its two callbacks; nothing is stored or
 * sent from here.
 */
import { StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { useAtOpening } from '@/components/pickers/useAtOpening';
import { useWheelConfirm } from '@/components/pickers/useWheelConfirm';
import { Wheel } from '@/components/pickers/Wheel';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

const SHORTEST = 5;
/**
 * Eleven entries: index 0 stands for 5 minutes and index 10 for 15.
 */
const minutes = Array.from({ length: 11 }, (_, index) => SHORTEST + index);

interface TimeModalProps {
  visible: boolean;
  /** Minutes to begin with. */
  time: number;
  onModalClose: () => void;
  onGetResult: (minutes: number) => void;
}

/** Asks how long the air conditioner is to run. */
export function TimeModal({ visible, time, onModalClose, onGetResult }: TimeModalProps) {
  // `indexOf` gives -1 for a time that isn't in the list, and `Math.max` lifts that to 0. So 10
  // begins at index 5, while 20 begins at index 0, which is 5 minutes.
  const [index, setIndex] = useAtOpening(visible, Math.max(minutes.indexOf(time), 0));
  // The parent is told to close first and gets the minutes second. Cancelling calls `onModalClose`
  // alone, so no result reaches it then.
  const confirm = useWheelConfirm(() => {
    onModalClose();
    onGetResult(minutes[index]);
  });
  return (
    <Overlay name="运行时间" visible={visible} onClose={onModalClose} align="flex-end">
      <View style={styles.card}>
        <View style={styles.wheel}>
          <Wheel
            label="运行时间"
            texts={minutes.map(String)}
            unit="分钟"
            index={index}
            onChange={setIndex}
            rowHeight={getScaleWidth(50)}
            bandStyle={styles.band}
            textStyle={styles.text}
            selectedStyle={styles.selected}
          >
            <Text style={styles.unit}>分钟</Text>
          </Wheel>
        </View>
        <View style={styles.buttons}>
          <Button text="取消" light onPress={onModalClose} style={styles.button} />
          <Button text="确定" onPress={confirm} style={styles.button} />
        </View>
      </View>
    </Overlay>
  );
}

const DARK = 'rgba(51, 51, 51, 1)';

const styles = StyleSheet.create({
  card: {
    alignSelf: 'stretch',
    minHeight: getScaleWidth(370),
    marginHorizontal: getScaleWidth(15),
    marginBottom: getScaleWidth(71),
    paddingVertical: getScaleWidth(20),
    justifyContent: 'space-between',
    borderRadius: getScaleWidth(11),
    backgroundColor: colors.white,
  },
  wheel: { flexDirection: 'row' },
  band: {
    left: getScaleWidth(10),
    right: getScaleWidth(10),
    justifyContent: 'center',
    borderRadius: getScaleWidth(9),
    backgroundColor: 'rgba(244, 244, 244, 1)',
  },
  unit: {
    position: 'absolute',
    left: '50%',
    marginLeft: getScaleWidth(24),
    fontSize: getScaleWidth(16),
    fontWeight: '500',
    color: DARK,
  },
  text: { fontSize: getScaleWidth(26), color: 'rgba(194, 193, 198, 1)' },
  selected: { fontSize: getScaleWidth(26), fontWeight: 'normal', color: DARK },
  buttons: { flexDirection: 'row', gap: getScaleWidth(12), paddingHorizontal: getScaleWidth(20) },
  button: { flex: 1, width: 'auto', height: getScaleWidth(46), marginLeft: 0 },
});

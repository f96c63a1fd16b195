/*
 * Looks up a pair of codes, SPN and FMI, and shows the records that answer them. Both fields must
 * be filled before a request goes out; the first field's submit key moves on to the second, and
 * the second's starts the search. Until the first result there is an introduction in place of the
 * records.
 */
import { useRef, useState, type ComponentRef } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { reqFaultCode, type FaultCodeRecord } from '@/api/guides';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { CodeField } from './faults/CodeField';
import { FaultIntro } from './faults/FaultIntro';
import { FaultRecords } from './faults/FaultRecords';

/**
 * Given both to accepted and to run, so the user reads the same text whichever of them reports the
 * failure.
 */
const FAILED = '故障码查询失败！';

/**
 * An answer together with its question: the fields can be edited afterwards without changing the
 * codes shown beside the records.
 */
interface Found {
  /** The codes that it answers. */
  spn: string;
  fmi: string;
  records: FaultCodeRecord[];
  total: number;
}

/** What the fault code on the dashboard means, and whether the truck may drive on. */
export default function FaultCode({ navigation }: ScreenProps<'FaultCode'>) {
  const [spn, setSpn] = useState('');
  const [fmi, setFmi] = useState('');
  const [found, setFound] = useState<Found>();
  // Lets the SPN field hand the focus to the FMI field.
  const fmiField = useRef<ComponentRef<typeof TextInput>>(null);
  const { busy, run } = useAction();

  // Shared by the button and the FMI field's submit key.
  const search = () => {
    // Checked in the order of the fields, so with both empty only the SPN is asked for.
    if (!spn) return showToast('请输入SPN码！');
    if (!fmi) return showToast('请输入FMI码！');
    // Comes after the checks: a missing code leaves the keyboard open for typing it.
    Keyboard.dismiss();
    void run(
      async (isHere) => {
        const data = accepted(await reqFaultCode(spn, fmi), FAILED, { always: true });
        // isHere is asked after the wait, since things may have changed by the time the reply
        // arrives. Nothing clears found beforehand, so earlier records stay in view during a new
        // search.
        if (isHere()) setFound({ spn, fmi, ...data });
      },
      { asks: true, failed: FAILED },
    );
  };

  // Taps are handled while the keyboard is up, and scrolling the records puts it away.
  return (
    <Page>
      <TopBar navigation={navigation} text="故障码查询" />
      <View style={styles.row}>
        <CodeField name="SPN" value={spn} onChange={setSpn} onSubmit={() => fmiField.current?.focus()} />
        <CodeField ref={fmiField} name="FMI" value={fmi} onChange={setFmi} onSubmit={search} />
        <Button
          text="搜索"
          loading={busy}
          onPress={search}
          style={styles.button}
          textStyle={styles.buttonText}
        />
      </View>
      {found ? (
        <ScrollView
          contentContainerStyle={styles.results}
          keyboardShouldPersistTaps="handled"
          onScroll={Keyboard.dismiss}
          scrollEventThrottle={100}
        >
          <FaultRecords {...found} />
        </ScrollView>
      ) : (
        <FaultIntro />
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    paddingVertical: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(14),
    backgroundColor: colors.white,
  },
  button: {
    width: getScaleWidth(56),
    height: 44,
    marginLeft: 0,
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.dark,
  },
  buttonText: { fontSize: getScaleWidth(14) },
  results: { padding: getScaleWidth(14) },
});

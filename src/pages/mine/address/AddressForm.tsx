/*
 * Edits one delivery address as local state, for adding and for editing alike. The fields write
 * into one `form` object through `change`, and the region comes back from `CityModal`, which is
 * opened through a ref and hands over a list of names. Pressing the button sends the object
 * through `faultIn` first, and `save` is called only when that finds nothing. What saving means is
 * left to the caller, and the screen is left once the answer has been accepted.
 */
import { useRef, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { NewAddress } from '@/api/deliveryAddress';
import { Button } from '@/components/forms/Button';
import { FormRow } from '@/components/forms/FormRow';
import { FormScroll } from '@/components/forms/FormScroll';
import { LinkRow } from '@/components/forms/LinkRow';
import { RowCard } from '@/components/forms/RowCard';
import { LoadingSwitch } from '@/components/forms/LoadingSwitch';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ApiResponse } from '@/core/http';
import { leaveScreen, type AppNavigation } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { faultIn } from './addressRules';
import { CityModal, type CityModalHandle } from './CityModal';

interface AddressFormProps {
  navigation: AppNavigation;
  /**
   * Put in front of the title, the failure text and the description of the change: "添加" gives
   * "添加收货地址" and "添加地址失败！".
   */
  does: '添加' | '编辑';
  /** At the right end of the header. */
  right?: ReactNode;
  /**
   * Read at the first render only: a later value doesn't reach the fields unless the form is
   * mounted anew.
   */
  start: NewAddress;
  /** Sends what the user has typed. */
  save: (typed: NewAddress) => Promise<ApiResponse>;
}

/** Where the user's gifts go. */
export function AddressForm({ navigation, does, right, start, save }: AddressFormProps) {
  const [form, setForm] = useState(start);
  // Merges into the newest state, not into the one of this render, so two changes before the next
  // render are both kept.
  const change = (part: Partial<NewAddress>) => setForm((before) => ({ ...before, ...part }));
  // The picker speaks in lists and the form in one text, so the split at opening and the join in
  // `onResult` must use the same single blank: "广东省 东莞市" opens as two names and returns as two.
  const cities = useRef<CityModalHandle>(null);
  const { busy, run } = useAction();
  const { bottom } = useSafeAreaInsets();

  const submit = () => {
    // Only the first fault is told, and nothing is sent. The check trims for itself but changes
    // nothing: `save` gets the texts as typed, line ends included, and neither `joined` nor
    // `spaced` is applied here.
    const fault = faultIn(form);
    if (fault) return showToast(fault);
    const failed = `${does}地址失败！`;
    void run(
      async (isHere) => {
        accepted(await save(form), failed, { always: true });
        // Stands after the wait, so a thrown error skips it and the typed text stays. `isHere` is
        // asked because the user may have gone elsewhere meanwhile.
        if (isHere()) leaveScreen(navigation);
      },
      { change: `${does}收货地址“${form.address}”`, failed },
    );
  };

  return (
    <Page>
      <TopBar navigation={navigation} text={`${does}收货地址`} right={right} />
      <FormScroll>
        <RowCard>
          <FormRow
            label="收货人"
            required
            value={form.name}
            onChangeText={(name) => change({ name })}
            placeholder="请输入收货人姓名"
            maxLength={6}
          />
          <FormRow
            label="手机号"
            required
            divided
            value={form.phone}
            onChangeText={(phone) => change({ phone })}
            placeholder="请输入手机号"
            keyboardType="number-pad"
            maxLength={11}
          />
          <LinkRow
            text="所在地区"
            required
            value={form.city}
            lines={2}
            placeholder="请选择所在地区"
            divided
            onPress={() => cities.current?.open(form.city.split(' '))}
            style={styles.link}
          />
          <FormRow
            label="详细地址"
            required
            divided
            value={form.address}
            onChangeText={(address) => change({ address })}
            placeholder="请输入详细地址"
            maxLength={30}
            multiline
            numberOfLines={3}
            style={styles.address}
          />
          <Pressable
            accessibilityRole="switch"
            accessibilityLabel="设置默认地址"
            aria-checked={form.isDefault}
            onPress={() => change({ isDefault: !form.isDefault })}
            style={styles.standard}
          >
            <Text style={styles.label}>设置默认地址</Text>
            <LoadingSwitch value={form.isDefault} />
          </Pressable>
        </RowCard>
      </FormScroll>
      <Button
        text="确认"
        loading={busy}
        onPress={submit}
        style={[styles.confirm, { marginBottom: bottom + getScaleWidth(16) }]}
      />
      <CityModal shareRef={cities} onResult={(names) => change({ city: names.join(' ') })} />
    </Page>
  );
}

/**
 * Before scaling, the address field's 94 are 14 of padding, three lines of 22 and 14 left below.
 * Changing one of these numbers means changing the others.
 */
const styles = StyleSheet.create({
  link: { paddingLeft: getScaleWidth(14) },
  address: {
    // Thirty characters take three lines on most phones.
    height: getScaleWidth(94),
    paddingTop: getScaleWidth(14),
    lineHeight: getScaleWidth(22),
    textAlignVertical: 'top',
  },
  standard: {
    height: getScaleWidth(56),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: getScaleWidth(14),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.shadow,
  },
  label: { fontSize: getScaleWidth(15), color: colors.text },
  confirm: { marginTop: getScaleWidth(12) },
});

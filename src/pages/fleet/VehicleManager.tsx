/*
 * Shows one vehicle with its plate and VIN, the people who hold permissions on it, and the ways to
 * invite, edit or unbind. The vehicle is settled when the screen opens, and its VIN then drives
 * the loading of members and goes along to each screen opened from here. usePeople supplies the
 * list with its failure flag and reload, and is also given holderChanges. The fleet's permissions
 * decide whether the invite button navigates or only explains.
 */
import IconUserPlus from '@tabler/icons-react-native/IconUserPlus';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqFleetPermission } from '@/api/fleet';
import { fleetVehicle } from '@/api/vehicle';
import { useRowsInPlace } from '@/components/lists/useRowsInPlace';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { UnbindButton } from '@/components/vehicle/UnbindButton';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { vehicleOf } from '@/store/models/vehicleModel';
import { FAILED, usePeople } from './people/usePeople';
import { holderChanges } from './vehicle/holders';
import { MemberRow } from './vehicle/MemberRow';

/**
 * The entry that the fleet's permission must include before the invite screen opens.
 */
const MAY_INVITE = '4';

/**
 * Puts the VIN on each member, so that a row taken alone still tells which vehicle its permissions
 * belong to. The reply goes through accepted first, with FAILED as its message.
 */
const loadHolders = async (vin: string) =>
  accepted(await reqFleetPermission(vin), FAILED).map((member) => ({ ...member, vin }));

/** One vehicle of the fleet and who may do what with it. */
export default function VehicleManager({ navigation, route }: ScreenProps<'VehicleManager'>) {
  // The initializer runs once, on mount. Route params that change later don't switch the vehicle
  // under a list already loaded for the first one.
  const [{ vin, plateNumber }] = useState(() => vehicleOf(fleetVehicle(route.params?.data)));
  // members can be undefined, which the heading shows as '--', while an empty list shows 0. The
  // error block appears only when there are no rows, so a failed reload does not push known
  // members aside.
  const { people: members, failed, reload } = usePeople(holderChanges, () => loadHolders(vin), vin);
  // Rows are matched by userId alone here, while the React key below adds the index. Two entries
  // of user 7 thus become "7 0" and "7 1" and don't collide.
  useRowsInPlace(members, { keyOf: ({ userId }) => String(userId) });
  const mayInvite = useModel(fleetModel, ({ permission }) => permission.includes(MAY_INVITE));
  const { bottom } = useSafeAreaInsets();

  // The button stays pressable without the permission, so that the user learns the reason from a
  // toast instead of meeting a dead button.
  const invite = () =>
    mayInvite ? navigation.navigate('InviteDriver', { vin }) : showToast('您没有邀请司机权限!');

  return (
    <Page>
      <TopBar navigation={navigation} text="车辆管理" />
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(20) }]}>
        <View style={styles.card}>
          <Pressable
            accessibilityRole="button"
            onPress={invite}
            style={({ pressed }) => [styles.invite, pressed && styles.pressed]}
          >
            <IconUserPlus size={getScaleWidth(38)} strokeWidth={1.3} color={colors.blue} />
            <Text style={styles.inviteText}>邀请成为司机</Text>
          </Pressable>
          <Text style={styles.plate}>{plateNumber}</Text>
          <View style={styles.line}>
            <Text style={styles.grey}>VIN码</Text>
            <Text style={styles.grey}>{vin}</Text>
          </View>
        </View>
        <Text style={styles.title} accessibilityRole="header">
          司机列表（{members?.length ?? '--'}）
        </Text>
        {failed && !members?.length && <NetworkError onLoad={reload} />}
        {members?.map((member, index) => (
          <MemberRow
            key={`${member.userId} ${index}`}
            member={member}
            onPress={(data) => navigation.navigate('InviteAuth', { data, vin })}
          />
        ))}
        <UnbindButton navigation={navigation} vin={vin} plateNumber={plateNumber} style={styles.unbind} />
      </ScrollView>
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  card: {
    gap: getScaleWidth(10),
    padding: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  invite: { alignItems: 'center', alignSelf: 'center', gap: getScaleWidth(6), padding: getScaleWidth(8) },
  pressed: { opacity: 0.6 },
  inviteText: { fontSize: getScaleWidth(13), color: colors.text },
  plate: { fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.text },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
  grey: { fontSize: getScaleWidth(13), color: colors.textFaint },
  title: {
    marginTop: getScaleWidth(4),
    fontSize: getScaleWidth(15),
    fontWeight: 'bold',
    color: colors.text,
  },
  unbind: {
    alignSelf: 'center',
    width: getScaleWidth(300),
    marginLeft: 0,
    marginTop: getScaleWidth(12),
  },
});

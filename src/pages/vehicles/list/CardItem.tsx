import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { liveVehicles } from '@/services/mergePositions';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { CardActions, openInfo } from './CardActions';
import { CardDrivers } from './CardDrivers';
import { CardFigures } from './CardFigures';
import { CardHead } from './CardHead';

export interface CardItemProps {
  data: FleetVehicleRecord;
  /** "mine": the user's own vehicles, one of which is the current one; otherwise the fleet's, with their drivers. */
  carType?: string;
  navigation: Pick<AppNavigation, 'navigate'>;
  /** Asks for the choice of this vehicle's drivers. */
  onDriverResult: (vehicle: FleetVehicleRecord) => void;
}

const UNDER_REVIEW = 0;
const APPROVED = 1;

/** One vehicle of the list: who it is, how it does now, and the ways to its screens. */
export const CardItem = memo(function CardItem({ data, carType, navigation, onDriverResult }: CardItemProps) {
  const live = useModel(fleetModel, ({ locations }) => liveVehicles(locations).get(data.vin));
  const isMine = carType === 'mine';
  const isApproved = data.isAudit === APPROVED;

  return (
    <View style={styles.card} testID={`vehicle-${data.vin}`}>
      <CardHead
        vehicle={data}
        live={live}
        isMine={isMine}
        onPress={data.isAudit ? () => openInfo(navigation, data) : undefined}
      />
      {isApproved && (
        <>
          <CardFigures vehicle={data} live={live} />
          <CardActions vehicle={data} navigation={navigation} />
          {!isMine && <CardDrivers vehicle={data} onDriverResult={onDriverResult} />}
        </>
      )}
      {data.isAudit === UNDER_REVIEW && <Text style={styles.review}>车辆审核中，请耐心等待</Text>}
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    marginHorizontal: getScaleWidth(14),
    marginBottom: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
    paddingTop: getScaleWidth(14),
    paddingBottom: getScaleWidth(12),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  review: {
    marginTop: getScaleWidth(12),
    paddingTop: getScaleWidth(12),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
    fontSize: getScaleWidth(13),
    textAlign: 'center',
    color: colors.textFaint,
  },
});

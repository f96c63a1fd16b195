import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { exchangeOrder, OrderStatus, reqConfirmOrder } from '@/api/mall';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { useAction } from '@/core/useAction';
import { deducted, stateTexts } from './orders/orderTexts';
import { PointsTag } from './product/PointsTag';
import { ProductPicture } from './product/ProductPicture';
import { Recipient } from './product/Recipient';

/** One exchanged gift: where it goes, what it cost, and who brings it. */
export default function RecordDetail({ navigation, route }: ScreenProps<'RecordDetail'>) {
  const { bottom } = useSafeAreaInsets();
  const [order] = useState(() => exchangeOrder(route.params?.data ?? {})!);
  const { busy, run } = useAction();
  const { title, description } = stateTexts(order);
  const { address, shippingCharge, placeTime, company, logisticsId } = order;

  const confirm = () =>
    run(
      async (isHere) => {
        try {
          accepted(await reqConfirmOrder(order.orderNumber), '确认收货失败');
        } catch (error) {
          if (!isHere()) throw error;
          // The button is still there: nothing more needs to be said.
          return logError('[订单详情]', error);
        }
        route.params?.onReload?.();
        leaveScreen(navigation);
      },
      { change: `确认收到${order.name || '礼品'}` },
    );

  return (
    <Page>
      <TopBar navigation={navigation} text="订单详情" />
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.state}>
          <Text style={styles.stateTitle}>{title}</Text>
          <Text style={styles.stateText}>{description}</Text>
        </View>
        <View style={[styles.card, styles.address]}>
          <Recipient address={address} />
        </View>
        <View style={styles.card}>
          <View style={styles.product}>
            <ProductPicture uri={order.images} style={styles.picture} />
            <View style={styles.texts}>
              <Text style={styles.strong} numberOfLines={2}>
                {order.name || '未命名'}
              </Text>
              <PointsTag text={`${order.points}积分`} chip />
            </View>
          </View>
          <Fact label="运费">￥{shippingCharge}</Fact>
          <Fact label="积分抵扣">{deducted(order)}积分</Fact>
          <Fact label="兑换时间">{placeTime || '--'}</Fact>
        </View>
        <View style={styles.card}>
          <Text style={styles.heading}>物流信息</Text>
          <Fact label="物流公司">{company || '--'}</Fact>
          <Fact label="物流单号">{logisticsId || '--'}</Fact>
        </View>
      </ScrollView>
      {order.status === OrderStatus.sent && (
        <View style={[styles.bar, { paddingBottom: bottom + getScaleWidth(12) }]}>
          <Button text="确认收货" loading={busy} onPress={confirm} />
        </View>
      )}
    </Page>
  );
}

/** The value can be marked and copied: a parcel's number is what its carrier asks for. */
const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.fact}>
    <Text style={styles.soft}>{label}</Text>
    <Text style={styles.value} selectable>
      {children}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  state: { gap: getScaleWidth(6), paddingVertical: getScaleWidth(8) },
  stateTitle: { fontSize: getScaleWidth(20), fontWeight: 'bold', color: colors.text },
  stateText: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(19), color: colors.textLabel },
  card: {
    gap: getScaleWidth(12),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  address: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, gap: getScaleWidth(6) },
  strong: {
    fontSize: getScaleWidth(15),
    lineHeight: getScaleWidth(21),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
  soft: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(19), color: colors.textLabel },
  product: { flexDirection: 'row', gap: getScaleWidth(12) },
  picture: {
    width: getScaleWidth(72),
    height: getScaleWidth(72),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.stripe,
  },
  heading: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.text },
  fact: { flexDirection: 'row', justifyContent: 'space-between', gap: getScaleWidth(16) },
  value: {
    flexShrink: 1,
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(19),
    fontVariant: ['tabular-nums'],
    textAlign: 'right',
    color: colors.text,
  },
  bar: { paddingTop: getScaleWidth(12), backgroundColor: colors.white },
});

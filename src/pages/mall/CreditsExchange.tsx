/*
 * Turns points into an order for one product: the user picks an address and a quantity, and an
 * accepted order replaces the form with a result page. On opening, an order for this product that
 * is still on its way is followed to its end. One that may already have gone through sends the
 * user to the records instead of ordering again. The balance sets the starting quantity and goes
 * into the rules that can refuse one more piece or the whole exchange.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { useEffect, useEffectEvent, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mallProduct } from '@/api/mall';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { Submitted } from '@/components/page/Submitted';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { usePoints } from '@/services/usePoints';
import { pointsModel } from '@/store/models/pointsModel';
import { mayHaveOrdered, orderOnItsWay, sendOrder } from './exchange/order';
import { tooFewPoints, whyNotExchange, whyNotMore } from './exchange/exchangeRules';
import { QuantityStepper } from './exchange/QuantityStepper';
import { useAddress } from './exchange/useAddress';
import { PointsTag } from './product/PointsTag';
import { ProductPicture } from './product/ProductPicture';
import { Recipient } from './product/Recipient';

/** Points become a gift: where it goes, how many, and then that it is on its way. */
export default function CreditsExchange({ navigation, route }: ScreenProps<'CreditsExchange'>) {
  const { bottom } = useSafeAreaInsets();
  // The route must carry a product that mallProduct accepts, because the code below reads its
  // fields without a check.
  const [product] = useState(() => mallProduct(route.params ?? {})!);
  const { points, reload: reloadPoints } = usePoints();
  /** Whether the balance did, when it was first known. */
  const [coversOne, setCoversOne] = useState<boolean>();
  // Setting a component's own state while rendering is allowed in React as long as a condition
  // ends it, and here the first known balance does. With 300 points and a price of 500 it becomes
  // false and stays so, even if the balance grows later.
  if (coversOne === undefined && points !== undefined) setCoversOne(points >= product.requiredPoints);
  const [chosen, setQuantity] = useState<number>();
  // Until the user picks a number, this is 1 while the balance is unknown or covers one piece, and
  // 0 when it does not. Once there is a choice, it wins over this default.
  const quantity = chosen ?? (coversOne === false ? 0 : 1);
  const [isDone, setDone] = useState(false);
  const { address, isAsked, choose } = useAddress();
  const { busy, run } = useAction();

  useEffect(() => {
    // Read from the store at this moment, so the effect depends on coversOne alone. With `points`
    // as a dependency the toast would come again at each change of the balance.
    const { points: known } = pointsModel.getState();
    if (known !== undefined && coversOne === false) showToast(tooFewPoints(known));
  }, [coversOne]);

  // From 0 this is the only way up, since minus acts only above 1 and so never goes below one
  // piece. The balance may still be undefined when the rule is asked.
  const addOne = () => {
    const reason = whyNotMore(product, quantity, points);
    if (reason) showToast(reason);
    else setQuantity(quantity + 1);
  };

  // Picks up an order for this product that was sent before the screen was opened, so that its
  // outcome still appears here. Running it through the same action as exchange makes the button
  // show that it is busy.
  const resume = useEffectEvent(() => {
    const order = orderOnItsWay(product.productId);
    if (!order) return;
    // A failure is told by the screen that has sent it.
    const follow = async (isHere: () => boolean) => {
      // A rejection becomes undefined and ends quietly, as does a reply with another code; only
      // 200 leads to the result page.
      const reply = await order.catch(() => undefined);
      if (reply?.code === 200 && isHere()) setDone(true);
    };
    void run(follow, { asks: true });
  });
  // Runs once, on mount. The list can be empty because an effect event is no dependency, yet it
  // sees the values of the latest render.
  useEffect(() => resume(), []);

  const exchange = () => {
    // Comes before the other checks: while the outcome of an earlier order is unclear, another one
    // could spend the points twice.
    if (mayHaveOrdered(product.productId)) {
      showToast('上次兑换可能已成功，请先查看兑换记录');
      return navigation.navigate('ExchangeRecords');
    }
    // The first reason found is shown and nothing is sent. Address, quantity and balance are all
    // judged here, because the quantity may be 0 and the address may not be there yet.
    const reason = whyNotExchange({ product, address, quantity, points });
    if (reason) return showToast(reason);
    void run(
      async (isHere) => {
        // If accepted throws, the form stays and the balance is not reloaded. On success the
        // reload starts even when the user has left, while the result page needs isHere.
        accepted(await sendOrder(product.productId, address?.id, quantity), '兑换请求失败！');
        if (isHere()) setDone(true);
        void reloadPoints();
      },
      { change: `兑换${product.name ?? '礼品'}`, failed: '兑换请求异常！请先查看兑换记录' },
    );
  };

  const header = <TopBar navigation={navigation} text="积分兑换" />;
  // This early return has to stay below the hooks, which React needs to run in the same order in
  // each render.
  if (isDone) {
    return (
      <Page>
        {header}
        <Submitted title="兑换成功" text="您的积分兑换礼品已兑换成功！礼品将于15-20个工作日内安排寄送">
          <Button
            text="查看我的订单"
            onPress={() => navigation.navigate('ExchangeRecords')}
            style={[styles.result, styles.outlined]}
            textStyle={styles.outlinedText}
          />
          <Button text="返回" onPress={() => leaveScreen(navigation)} style={styles.result} />
        </Submitted>
      </Page>
    );
  }

  // The address list gets `choose` as a parameter, so a pick made there changes the address here.
  // The hint to add one waits for isAsked, so it does not show before the address was asked for.
  // The total is quantity times price: 2 pieces at 500 give 1000 积分, and a quantity of 0 gives 0.
  return (
    <Page>
      {header}
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.card}>
          <Text style={styles.heading}>配送地址</Text>
          <Pressable
            accessibilityRole="button"
            onPress={() => navigation.navigate('AddressList', { onChangeAddress: choose })}
            style={({ pressed }) => [styles.address, pressed && styles.pressed]}
          >
            <Recipient address={address} missing={isAsked ? '请添加收货地址' : undefined} />
            <IconChevronRight size={getScaleWidth(18)} strokeWidth={1.5} color={colors.textPlaceholder} />
          </Pressable>
        </View>
        <View style={styles.card}>
          <Text style={styles.heading}>商品信息</Text>
          <View style={styles.product}>
            <ProductPicture uri={product.image} style={styles.picture} />
            <View style={styles.texts}>
              <Text style={styles.name} numberOfLines={2}>
                {product.name ?? '未知名称'}
              </Text>
              <View style={styles.row}>
                <PointsTag text={`${product.requiredPoints} 积分`} style={styles.price} />
                <QuantityStepper
                  quantity={quantity}
                  onMinus={() => quantity > 1 && setQuantity(quantity - 1)}
                  onPlus={addOne}
                />
              </View>
            </View>
          </View>
        </View>
      </ScrollView>
      <View style={[styles.bar, { paddingBottom: bottom + getScaleWidth(10) }]}>
        <Text style={styles.total} numberOfLines={1}>
          合计：<Text style={styles.sum}>{`${quantity * product.requiredPoints} 积分`}</Text>
        </Text>
        <Button text="立即兑换" loading={busy} onPress={exchange} style={styles.exchange} />
      </View>
    </Page>
  );
}

/**
 * The total takes the room beside the fixed-width button and is cut to one line if too long. With
 * tabular-nums all digits are equally wide, so the sum does not shift as the quantity changes.
 */
const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  card: {
    gap: getScaleWidth(12),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  heading: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.text },
  address: {
    minHeight: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
  },
  pressed: { opacity: 0.6 },
  product: { flexDirection: 'row', gap: getScaleWidth(12) },
  picture: {
    width: getScaleWidth(88),
    height: getScaleWidth(88),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.stripe,
  },
  texts: { flex: 1, justifyContent: 'space-between' },
  name: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: '500',
    color: colors.text,
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  price: { alignSelf: 'center' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    paddingTop: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(14),
    backgroundColor: colors.white,
  },
  total: { flex: 1, fontSize: getScaleWidth(14), color: colors.text },
  sum: { fontSize: getScaleWidth(17), fontWeight: 'bold', fontVariant: ['tabular-nums'] },
  exchange: { width: getScaleWidth(132), height: getScaleWidth(46), marginLeft: 0 },
  result: { marginLeft: 0 },
  outlined: { borderWidth: 1, borderColor: colors.text, backgroundColor: colors.clear },
  outlinedText: { color: colors.text },
});

import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mallProduct, reqProductDetail, type MallProduct } from '@/api/mall';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { HtmlView } from '@/components/web/HtmlView';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { PointsTag } from './product/PointsTag';
import { ProductPicture } from './product/ProductPicture';
import { stockText } from './product/stockText';

/** The whole text; where the cloud refuses it, the short one of the list. */
async function textOf({ productId, description }: MallProduct) {
  if (productId === undefined) return null;
  const { code, data } = await reqProductDetail(productId);
  return (code === 200 ? data : description) ?? null;
}

/** One gift of the points mall. */
export default function ProductDetail({ navigation, route }: ScreenProps<'ProductDetail'>) {
  const { bottom } = useSafeAreaInsets();
  const product = mallProduct(route.params ?? {})!;
  const { data, failed, busy } = useAnswer(() => textOf(product), JSON.stringify(product));
  const text = failed ? (product.description ?? null) : data;

  return (
    <Page>
      <TopBar navigation={navigation} text="商品详情" />
      <ScrollView>
        <ProductPicture uri={product.image} style={styles.picture} />
        <View style={styles.head}>
          <Text style={styles.name}>{product.name || ' '}</Text>
          <View style={styles.row}>
            <PointsTag text={`${product.requiredPoints}积分`} chip />
            <Text style={styles.stock}>{stockText(product)}</Text>
          </View>
        </View>
        <View style={styles.detail}>
          <Text style={styles.heading} accessibilityRole="header">
            商品详情
          </Text>
          <HtmlView html={busy ? undefined : text} />
        </View>
      </ScrollView>
      <View style={[styles.bar, { paddingBottom: bottom + getScaleWidth(12) }]}>
        <Button text="立即兑换" onPress={() => navigation.navigate('CreditsExchange', { ...product })} />
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  picture: { width: '100%', aspectRatio: 1, backgroundColor: colors.stripe },
  head: { gap: getScaleWidth(12), padding: getScaleWidth(14), backgroundColor: colors.white },
  name: {
    fontSize: getScaleWidth(18),
    lineHeight: getScaleWidth(26),
    fontWeight: 'bold',
    color: colors.text,
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  stock: { fontSize: getScaleWidth(12), fontVariant: ['tabular-nums'], color: colors.textFaint },
  detail: {
    marginTop: getScaleWidth(10),
    padding: getScaleWidth(14),
    backgroundColor: colors.white,
  },
  heading: {
    marginBottom: getScaleWidth(10),
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    color: colors.text,
  },
  bar: { paddingTop: getScaleWidth(12), backgroundColor: colors.white },
});

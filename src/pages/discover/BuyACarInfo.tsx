/*
 * Shows one model for sale: its pictures behind the bar, and below them a panel with a page for
 * each version. The route brings the model's id, title and picture paths, and the id alone decides
 * whether versions are asked for. The strip of names and the swiped pages share one selected
 * index, so a tap on a name and a swipe move both. Without an id nothing is requested and a tip
 * takes the panel's place.
 */
import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { reqBuyTypeDetail } from '@/api/buyCar';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { Page } from '@/components/page/Page';
import { useLightStatusBar } from '@/components/page/StatusBarComp';
import { TopBar } from '@/components/page/TopBar';
import { Image } from '@/components/pictures/Image';
import { SwipedPages } from '@/components/tabs/SwipedPages';
import { colors } from '@/core/colors';
import { publicImagePath } from '@/core/config';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { VehicleTypeScreen } from './buyCar/VehicleTypeScreen';
import { VehicleTypeTab } from './buyCar/VehicleTypeTab';

/** A model for sale: what each of its versions is equipped with. */
export default function BuyACarInfo({ navigation, route }: ScreenProps<'BuyACarInfo'>) {
  // A route without parameters counts as an empty object, so each of the four may be undefined
  // below.
  const { id, title, bg, icon } = route.params ?? {};
  // Stands behind the model when the route brings no bg; unlike bg it is used as it is, without
  // publicImagePath before it.
  const ground = useModel(resourceModel, ({ R_BuyACar_Bg }) => R_BuyACar_Bg);
  const [tab, setTab] = useState(0);
  useLightStatusBar(true);
  // Until an answer comes versions is an empty list, which hides the panel but does not bring up
  // the tip. The second argument is the id as text.
  const { data: versions = [] } = useAnswer(
    async () => (id ? accepted(await reqBuyTypeDetail(id), '加载失败') : []),
    String(id),
  );

  // The order matters: ground, model and shade are positioned absolutely, and what comes later is
  // painted over them.
  return (
    <Page>
      <Image source={{ uri: bg ? publicImagePath + bg : ground }} style={styles.ground} contentFit="cover" />
      {!!icon && <Image source={{ uri: publicImagePath + icon }} style={styles.model} contentFit="contain" />}
      {/* White texts stay readable whatever the picture shows. */}
      <LinearGradient colors={['rgba(5, 22, 31, 0.55)', 'rgba(5, 22, 31, 0)']} style={styles.shade} />
      <TopBar
        navigation={navigation}
        text={title}
        textColor={colors.white}
        backIcon={<IconChevronLeft size={getScaleWidth(24)} strokeWidth={1.8} color={colors.white} />}
      />
      {!id && <EmptyCarTip tip="暂无车型信息" />}
      {versions.length > 0 && (
        <View style={styles.versions}>
          <VehicleTypeTab
            titles={versions.map(({ version = '' }) => version)}
            selected={tab}
            onSelect={setTab}
          />
          <SwipedPages selected={tab} onSelect={setTab}>
            {versions.map(({ detail }, index) => (
              <VehicleTypeScreen key={index} data={detail} />
            ))}
          </SwipedPages>
        </View>
      )}
    </Page>
  );
}

/**
 * The model ends at 93 + 173 = 266, within the ground's 305. The hidden overflow cuts the swiped
 * pages to the panel's round corners.
 */
const styles = StyleSheet.create({
  ground: { position: 'absolute', top: 0, width: '100%', height: getScaleWidth(305) },
  shade: { position: 'absolute', top: 0, width: '100%', height: getScaleWidth(130) },
  model: {
    position: 'absolute',
    top: getScaleWidth(93),
    left: getScaleWidth(69),
    width: getScaleWidth(240),
    height: getScaleWidth(173),
  },
  versions: {
    flex: 1,
    marginTop: getScaleWidth(182),
    borderTopLeftRadius: getScaleWidth(40),
    borderTopRightRadius: getScaleWidth(40),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
});

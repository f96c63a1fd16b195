/*
 * Shows a picture in an overlay when its owner calls showModal(true) on the ref and the loaded
 * parameters carry a popupPicture. That picture is kept in state and supplies the title, image and
 * page address, with a default for each one that is empty. Pressing the lower button closes the
 * tip and navigates to FireInfo with those values.
 */
import { useNavigation } from '@react-navigation/native';
import { useImperativeHandle, useState, type Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { AdsParams } from '@/api/activity';
import { IconButton } from '@/components/forms/IconButton';
import { Image } from '@/components/pictures/Image';
import { publicBaseObsPath } from '@/core/config';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { loadAdsParams } from '@/store/models/activityModel';
import { Overlay } from './Overlay';

export interface FleetTipHandle {
  /** True loads the start pictures and opens the tip when they carry one; false closes it. */
  showModal(show: boolean): Promise<void>;
}

/**
 * Stands in for a missing name as well as a missing title, so one text may serve as heading, name
 * and description.
 */
const DEFAULT_TITLE = '如何添加车辆？';
const DEFAULT_PAGE = `${publicBaseObsPath}/app-image/join_business_v3.html`;

/** Shows someone without a fleet how to add a vehicle. */
export function FleetTipModal({ shareRef }: { shareRef: Ref<FleetTipHandle> }) {
  const navigation = useNavigation<AppNavigation>();
  const [visible, setVisible] = useState(false);
  // Empty until a load brings a picture; each reader below therefore needs its own default.
  const [tip, setTip] = useState<Partial<NonNullable<AdsParams['popupPicture']>>>({});

  // The handle is built anew with each render, but it uses only state setters, so one kept from an
  // earlier render does the same.
  useImperativeHandle(shareRef, () => ({
    async showModal(show) {
      if (!show) return setVisible(false);
      const picture = (await loadAdsParams())?.popupPicture;
      // Neither a missing answer nor one without popupPicture opens anything, and showModal still
      // resolves.
      if (!picture) return;
      // Stored before the tip turns visible, so the defaults don't show first in its place.
      setTip(picture);
      setVisible(true);
    },
  }));

  const close = () => setVisible(false);
  const openPage = () => {
    // Overlay merely hides a tip whose screen is behind another. Were visible still true, it would
    // open again when the user came back.
    close();
    // An empty string counts as missing here, which ?? would let through.
    const url = tip.detailUrl || DEFAULT_PAGE;
    navigation.navigate('FireInfo', {
      url,
      data: { name: tip.name || DEFAULT_TITLE, detail: url, desc: tip.title || DEFAULT_TITLE },
    });
  };

  // With givesWay, visible is only a request: the tip shows once its screen is in front and no
  // other overlay comes before it.
  return (
    <Overlay name={tip.title || DEFAULT_TITLE} visible={visible} onClose={close} givesWay>
      <View style={styles.picture}>
        <Image
          source={tip.imageUrl ? { uri: tip.imageUrl } : require('@/assets/images/home/bg_fleet.png')}
          style={styles.fill}
          contentFit="contain"
          accessibilityLabel={tip.title || DEFAULT_TITLE}
        />
        <IconButton label="关闭" size={getScaleWidth(40)} onPress={close} style={styles.close}>
          <Image source={require('@/assets/images/home/icon_close.png')} style={styles.fill} />
        </IconButton>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="去看看"
        onPress={openPage}
        style={({ pressed }) => [styles.see, pressed && styles.pressed]}
      >
        <Image source={require('@/assets/images/home/icon_tosee.png')} style={styles.fill} />
      </Pressable>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  picture: { width: getScaleWidth(314), height: getScaleWidth(357) },
  fill: { width: '100%', height: '100%' },
  close: { position: 'absolute', top: 0, right: 0 },
  see: { width: getScaleWidth(160), height: getScaleWidth(46), marginTop: getScaleWidth(16) },
  pressed: { opacity: 0.8 },
});

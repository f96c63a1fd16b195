/*
 * Draws the charging section as one large button, title included, so a press anywhere on it opens
 * the charging service. Its two pictures come from the resource model, and the press handler is
 * built by useEntry.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { openXingXing } from '@/core/openXingXing';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { entryTexts } from './entryTexts';
import { ItemTitleRender } from './ItemTitleRender';

/** Leads to the charging service. */
export function ItemChargeRender() {
  // The ground and the icon are selected one by one; a selector that returned both in a new object
  // would give a different value at every call.
  const ground = useModel(resourceModel, (pictures) => pictures.R_Service_Charge_Bg);
  const icon = useModel(resourceModel, (pictures) => pictures.R_Service_Charge_Icon);
  const entry = useEntry();
  // The label replaces the texts inside for a screen reader, which would otherwise read nearly the
  // same words twice.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="前往充电中心"
      onPress={entry(() => void openXingXing())}
      style={({ pressed }) => pressed && styles.pressed}
    >
      <ItemTitleRender name="充电服务" />
      <View style={styles.card}>
        <Image source={{ uri: ground }} style={StyleSheet.absoluteFill} contentFit="cover" />
        <Text style={entryTexts.title}>前往充电中心</Text>
        <Text style={entryTexts.text}>点击前往充电中心</Text>
        <Image source={{ uri: icon }} style={styles.icon} contentFit="contain" />
      </View>
    </Pressable>
  );
}

/**
 * With the title's 48 the card makes 271 of the section's 283, and the remaining 12 are the gap to
 * the next one. The icon is out of the flow, so its size never moves the texts.
 */
const styles = StyleSheet.create({
  pressed: { opacity: 0.85 },
  card: {
    height: getScaleWidth(223),
    padding: getScaleWidth(18),
    borderRadius: getScaleWidth(8),
    overflow: 'hidden',
  },
  icon: {
    position: 'absolute',
    right: getScaleWidth(24),
    bottom: getScaleWidth(16),
    width: getScaleWidth(144),
    height: getScaleWidth(144),
  },
});

/*
 * Draws the after-sales section from top to bottom: a title with a link to the station finder, a
 * banner, six fixed promises and a button that calls the service line. The banner's picture comes
 * from the resource model, so the section renders again when that address changes; all else is
 * constant. The link goes through the handler that useEntry builds, the call doesn't.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import IconClock24 from '@tabler/icons-react-native/IconClock24';
import IconHeadset from '@tabler/icons-react-native/IconHeadset';
import IconInfinity from '@tabler/icons-react-native/IconInfinity';
import IconLifebuoy from '@tabler/icons-react-native/IconLifebuoy';
import IconPackage from '@tabler/icons-react-native/IconPackage';
import IconSchool from '@tabler/icons-react-native/IconSchool';
import { Pressable, StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { Button } from '@/components/forms/Button';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { callService } from '@/core/systemSettings';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { entryTexts } from './entryTexts';
import { ItemTitleRender } from './ItemTitleRender';

/**
 * Shown in this order. The title is also the React key, so no two may be the same. Icon has a
 * capital because JSX takes a lower-case name for a built-in element. One more row makes the
 * section 104 taller, which its fixed height in ServiceRecycler has to follow.
 */
const promises = [
  { title: '车辆救援', text: '全天24小时外出救援', Icon: IconLifebuoy },
  { title: '服务时效', text: '15分钟回复客户，2小时到达服务区域', Icon: IconClock24 },
  { title: '配件调拨', text: '常用备件一般地区24小时内到位，偏远地区48小时内到位', Icon: IconPackage },
  { title: '客户培训', text: '免费为客户提供产品用前培训', Icon: IconSchool },
  { title: '技术咨询', text: '全天24小时提供全方位的咨询服务和远程诊断支持', Icon: IconHeadset },
  {
    title: '全生命周期服务',
    text: '丰富的TCO产品,个性化的定制服务为客户创造全生命周期超值体验',
    Icon: IconInfinity,
  },
];

/** What the maker does after the sale, and how to reach him. */
export function ItemAfterSalesRender() {
  // Selects a single address, not the whole table, so that the component depends on nothing else
  // in it.
  const picture = useModel(resourceModel, (pictures) => pictures.R_Service_AfterSales);
  // Called while rendering, it wraps a callback and returns the press handler; the callback gets
  // the navigation as its argument.
  const entry = useEntry();
  // A fragment, so the parts are laid out directly in the box that the caller gives them. In the
  // banner the picture comes first and fills it, which puts it beneath the two texts that follow.
  // The call is started and not waited for, hence the void.
  return (
    <>
      <ItemTitleRender name="售后服务">
        <Pressable
          accessibilityRole="button"
          onPress={entry((navigation) => navigation.navigate('ServiceStation'))}
          style={({ pressed }) => [styles.more, pressed && styles.pressed]}
        >
          <Text style={styles.moreText}>更多网点</Text>
          <IconChevronRight size={getScaleWidth(16)} strokeWidth={1.5} color={colors.textFaint} />
        </Pressable>
      </ItemTitleRender>
      <View style={styles.banner}>
        <Image source={{ uri: picture }} style={StyleSheet.absoluteFill} contentFit="cover" />
        <Text style={entryTexts.title}>售后服务中心</Text>
        <Text style={entryTexts.text}>找到距离您最近的服务中心</Text>
      </View>
      <View style={styles.promises}>
        {promises.map(({ title, text, Icon }) => (
          <View key={title} style={styles.promise}>
            <View style={styles.icon}>
              <Icon size={getScaleWidth(24)} strokeWidth={1.5} color={colors.blue} />
            </View>
            <View style={styles.texts}>
              <Text style={styles.title}>{title}</Text>
              <Text style={styles.text}>{text}</Text>
            </View>
          </View>
        ))}
      </View>
      <Button text="服务电话" onPress={() => void callService()} style={styles.call} />
    </>
  );
}

/**
 * Before scaling, the title takes 48, the banner 120, the promises 6 × 104 = 624 and their margins
 * 2 × 12 = 24: together 816 of the section's 952, and the button stands in the rest. A promise's
 * height is fixed: three lines of text take 3 × 19 = 57 and the gap 4, which leaves 43 for its
 * title. The icon's radius of 24 is half its side and makes a circle. The banner hides its
 * overflow so that the picture gets the rounded corners too.
 */
const styles = StyleSheet.create({
  more: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  pressed: { opacity: 0.6 },
  moreText: { fontSize: getScaleWidth(13), color: colors.textFaint },
  banner: {
    height: getScaleWidth(120),
    padding: getScaleWidth(18),
    borderRadius: getScaleWidth(8),
    overflow: 'hidden',
  },
  promises: {
    marginVertical: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  promise: {
    height: getScaleWidth(104),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(14),
    paddingHorizontal: getScaleWidth(16),
  },
  icon: {
    width: getScaleWidth(48),
    height: getScaleWidth(48),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(24),
    backgroundColor: colors.blueTint,
  },
  texts: { flex: 1, gap: getScaleWidth(4) },
  title: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.text },
  text: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(19), color: colors.textSoft },
  // What is left of the section below it keeps clear of the invitation to sign in.
  call: { width: '100%', marginLeft: 0 },
});

/*
 * Shows the featured activity as a card: a heading that leads to the activity centre, then
 * picture, name, time, place and number of participants. Both the picture and the button at the
 * foot open the same introduction and hand it the whole record. All navigation goes through the
 * handlers that useEntry makes, and the badge's text and colours are derived from the activity's
 * status.
 */
import IconCalendarEvent from '@tabler/icons-react-native/IconCalendarEvent';
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import type { ActivityRecord } from '@/api/activity';
import { activityBadge } from '@/components/activityBadge';
import { Button } from '@/components/forms/Button';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** The featured activity. */
export function ItemActivityRender({ data }: { data: ActivityRecord }) {
  // Wraps a navigation step into a press handler; the step gets its navigation from there, so the
  // card needs no such prop.
  const entry = useEntry();
  // Made once per render and used twice, so picture and button can't drift apart in where they
  // lead.
  const openActivity = entry((navigation) => navigation.navigate('ActivityIntroduction', { data }));
  // The text is used twice: on the badge, and in the label that a screen reader speaks for the
  // picture, which has no words of its own.
  const { text, ground, color } = activityBadge(data.status);
  // The badge is positioned absolutely inside the picture's Pressable, so its 14 from top and
  // right count from the picture's corner, not the card's. The foot's button calls openActivity
  // without arguments and drops its result. An activity without a number of users is shown with 0.
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="button"
        onPress={entry((navigation) => navigation.navigate('ActivityCenter'))}
        style={({ pressed }) => [styles.header, pressed && styles.pressed]}
      >
        <Text style={styles.heading}>精选活动</Text>
        <IconChevronRight size={getScaleWidth(16)} color={colors.textFaint} />
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${data.activityName}，${text}`}
        onPress={openActivity}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <Image source={{ uri: data.image }} style={styles.picture} contentFit="fill" />
        <View style={[styles.badge, { backgroundColor: ground }]}>
          <Text style={[styles.badgeText, { color }]}>{text}</Text>
        </View>
      </Pressable>
      <Text style={styles.name} numberOfLines={1}>
        {data.activityName}
      </Text>
      <Fact icon={<IconCalendarEvent size={getScaleWidth(14)} color={colors.textFaint} />}>
        活动时间：{data.activityTime}
      </Fact>
      <Fact icon={<IconMapPin size={getScaleWidth(14)} color={colors.textFaint} />}>
        活动地点：{data.place}
      </Fact>
      <View style={styles.foot}>
        <Image source={require('@/assets/images/discover/participants.png')} style={styles.participants} />
        <Text style={styles.count}>{data.userNums ?? 0}位用户已参加</Text>
        <Button
          text="查看详情"
          onPress={() => void openActivity()}
          style={styles.button}
          textStyle={styles.buttonText}
        />
      </View>
    </View>
  );
}

/**
 * One line of icon and text. What doesn't fit is cut off, because a second line would add to the
 * height of a card whose height is fixed.
 */
const Fact = ({ icon, children }: { icon: ReactNode; children: ReactNode }) => (
  <View style={styles.fact}>
    {icon}
    <Text style={styles.factText} numberOfLines={1}>
      {children}
    </Text>
  </View>
);

/**
 * The card's 408 has to hold all its parts: header 48, picture 220, name 12 + 20, two facts of 4 +
 * 18 each, and the foot's 8 + 36 make 388 before scaling. The other 20 are the space above the
 * bottom border, so a part that grows by more than that runs out of the card.
 */
const styles = StyleSheet.create({
  card: {
    height: getScaleWidth(408),
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    borderBottomWidth: 1,
    borderBottomColor: '#EEE6',
  },
  header: {
    height: getScaleWidth(48),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  heading: { fontSize: getScaleWidth(16), fontWeight: '700', color: colors.text },
  pressed: { opacity: 0.8 },
  picture: {
    width: '100%',
    height: getScaleWidth(220),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.stripe,
  },
  badge: {
    position: 'absolute',
    top: getScaleWidth(14),
    right: getScaleWidth(14),
    paddingVertical: getScaleWidth(3),
    paddingHorizontal: getScaleWidth(8),
    borderRadius: getScaleWidth(4),
  },
  badgeText: { fontSize: getScaleWidth(12), fontWeight: '500' },
  name: {
    marginTop: getScaleWidth(12),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  fact: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(4), marginTop: getScaleWidth(4) },
  factText: {
    flex: 1,
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    color: colors.textFaint,
  },
  foot: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6), marginTop: getScaleWidth(8) },
  participants: { width: getScaleWidth(50), height: getScaleWidth(20) },
  count: { flex: 1, fontSize: getScaleWidth(12), color: colors.textFaint },
  button: {
    width: getScaleWidth(96),
    height: getScaleWidth(36),
    marginLeft: 0,
    borderWidth: 1,
    borderColor: colors.text,
    backgroundColor: colors.white,
  },
  buttonText: { fontSize: getScaleWidth(12), color: colors.text },
});

/*
 * Shows a maintenance order as a card: its facts as rows, its progress as a line of steps, and the
 * buttons for what the user can do. Nothing is changed here. The helpers from progress turn the
 * raw order into times, wording and a permitted action; pressing that action sends a Confirmation
 * up to the parent, which has to ask the user and carry it out. While the parent reports `busy`,
 * the button that changes the order is blocked, but calling the station stays possible.
 */
import IconNavigation from '@tabler/icons-react-native/IconNavigation';
import IconPhone from '@tabler/icons-react-native/IconPhone';
import { Pressable, StyleSheet, View } from 'react-native';
import { MaintenanceOrderStatus, type MaintenanceOrder } from '@/api/maintenance';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { callPhone } from '@/core/systemSettings';
import { ItemRow } from './ItemRow';
import { actionOf, progressOf, steps, workOf } from './progress';
import { ProgressStep } from './ProgressStep';

/** What the user is asked before his order changes. */
export interface Confirmation {
  /**
   * The whole order travels along, so the parent needs no lookup when the user agrees.
   */
  order: MaintenanceOrder;
  /**
   * Tells the parent which change is meant; it is also the key into `questions`.
   */
  type: 'cancel' | 'complete';
  /**
   * The question itself, ready to be shown.
   */
  content: string;
}

interface MaintenanceHistoryItemProps {
  data: MaintenanceOrder;
  /** A change of it is on its way. */
  busy: boolean;
  /**
   * Called with the question when the user presses to cancel or complete; the order is still
   * unchanged then.
   */
  onModelVisible: (confirmation: Confirmation) => void;
  /** Leads to the service station. */
  onPressGo: () => void;
}

/**
 * Taken out of the enum once, as these names serve both as keys of the badges and in the
 * comparisons below.
 */
const { PENDING, IN_PROGRESS, CANCELLED, COMPLETED } = MaintenanceOrderStatus;

/**
 * A status without an entry gets no badge. The colours have to be six-digit hex, because the
 * background is made by appending two alpha digits: '#64696F' becomes '#64696F28', the same grey
 * at about 16 % opacity (0x28 = 40 of 255).
 */
const badges: Record<number, { text: string; color: string } | undefined> = {
  [PENDING]: { text: '待处理', color: colors.orange },
  [IN_PROGRESS]: { text: '处理中', color: colors.blue },
  [CANCELLED]: { text: '已取消', color: colors.red },
  [COMPLETED]: { text: '已处理', color: '#64696F' },
};

/**
 * The keys must match the `type` of a Confirmation, since `ask` looks the text up by it.
 */
const questions = {
  cancel: '是否确认取消此维保申请？',
  complete: '是否确认此维保工单已完成？',
};

/** One maintenance order: what it is about, how far it has come, and what can be done about it. */
export function MaintenanceHistoryItem({
  data,
  busy,
  onModelVisible,
  onPressGo,
}: MaintenanceHistoryItemProps) {
  // The default of 0 stands in for a missing status, so that the badge lookup has a number to work
  // with.
  const { status = 0, station, maintenancePer: technician, picture } = data;
  // `times` runs parallel to `steps`. Records for steps 0 and 2 alone give reached = 2 and an
  // empty time at 1: that step is drawn as reached, but without a time.
  const { times, reached } = progressOf(data.maintenanceStatuses);
  // The same row titles serve repairs and upkeep; `word` and `about` supply the part that differs.
  const { word, kind, about } = workOf(data);
  const badge = badges[status];
  // A pending order with reached = 0 gives 'cancel'; with reached = 1 it gives 'complete', even
  // though its status is still pending. A cancelled or completed order gives undefined, which
  // shows the completion button greyed out.
  const action = actionOf(data, reached);
  // Pending and cancelled orders show '--' and no call button, even if the data names a
  // technician.
  const hasTechnician = status !== PENDING && status !== CANCELLED;
  // The pictures come as one comma-separated string. Dropping empty pieces matters because
  // splitting '' yields ['']: without the filter, an order without pictures would get a row with
  // one blank thumbnail. 'a,,b' gives two pictures.
  const images = picture?.split(',').filter(Boolean);
  // Both buttons go through here, so type and question always belong together.
  const ask = (type: Confirmation['type']) => onModelVisible({ order: data, type, content: questions[type] });

  return (
    <View style={styles.card}>
      <ItemRow title="车辆VIN号:" value={data.vin}>
        {badge && (
          <View style={[styles.badge, { backgroundColor: `${badge.color}28` }]}>
            <Text style={[styles.badgeText, { color: badge.color }]}>{badge.text}</Text>
          </View>
        )}
      </ItemRow>
      <ItemRow title="车牌号:" value={data.plateNumber} />
      <ItemRow title="报修人:" value={data.name} />
      <ItemRow title="手机号:" value={data.phone} />
      <ItemRow title="服务类型:" value={kind} />
      <ItemRow title={`${about}:`} value={data.description} multiline />
      {!!images?.length && <ItemRow title={`${about}:`} images={images} />}
      <ItemRow title={`${word}时间:`} value={data.createTime} />
      <ItemRow title={`${word}地点:`} value={data.location} />
      <ItemRow title="服务站:" value={station?.name}>
        <IconButton label="导航到服务站" size={getScaleWidth(22)} onPress={onPressGo}>
          <IconNavigation size={getScaleWidth(20)} strokeWidth={1.5} color={colors.blue} />
        </IconButton>
      </ItemRow>
      <ItemRow
        title="维修技师:"
        value={hasTechnician ? `${technician?.name || '--'} ${technician?.phone ?? ''}`.trim() : '--'}
      >
        {hasTechnician && !!technician?.phone && (
          <IconButton
            label="致电维修技师"
            size={getScaleWidth(22)}
            onPress={() => void callPhone(technician.phone)}
          >
            <IconPhone size={getScaleWidth(20)} strokeWidth={1.5} color={colors.blue} />
          </IconButton>
        )}
      </ItemRow>

      <View style={styles.line} />
      <Text style={styles.heading}>服务进度</Text>
      <View style={styles.steps}>
        {steps.map((label, index) => (
          <ProgressStep key={label} label={label} time={times[index]} index={index} reached={reached} />
        ))}
      </View>

      <View style={styles.actions}>
        {action === 'cancel' ? (
          <Action text="取消工单" busy={busy} onPress={() => ask('cancel')} />
        ) : (
          <Action text="确认完工" busy={busy} disabled={!action} onPress={() => ask('complete')} />
        )}
        <Action text="联系服务站" filled onPress={() => void callPhone(station?.phone)} />
      </View>
    </View>
  );
}

/**
 * `busy` and `disabled` block the button alike, but only `busy` is announced as work in progress.
 */
interface ActionProps {
  text: string;
  filled?: boolean;
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * A button of the card, outlined or filled. Both flags default to false instead of undefined, for
 * the reason given below.
 */
function Action({ text, filled, busy = false, disabled = false, onPress }: ActionProps) {
  // Android enables a button again only when told `false`.
  const isIdle = busy || disabled;
  // A blocked button takes no press, which keeps a second request from being started while the
  // first is running.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text}
      aria-busy={busy}
      aria-disabled={isIdle}
      disabled={isIdle}
      onPress={onPress}
      style={({ pressed }) => [
        styles.action,
        filled && styles.filled,
        isIdle && styles.idle,
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.actionText, filled && styles.filledText, isIdle && styles.idleText]}>{text}</Text>
    </Pressable>
  );
}

/**
 * Shared by border and text of a blocked button. It has to stand before the styles, which read it
 * while the module loads.
 */
const IDLE = '#BFBFBF';

/**
 * The negative margin of `steps` lets the row reach 6 into the card's side padding of 14, giving
 * five labels more room. Buttons keep a height of 44 on all screens, as that number is not scaled.
 */
const styles = StyleSheet.create({
  card: {
    marginBottom: getScaleWidth(14),
    paddingTop: getScaleWidth(4),
    paddingBottom: getScaleWidth(14),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  badge: {
    marginLeft: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(8),
    borderRadius: getScaleWidth(4),
  },
  badgeText: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(20) },
  line: {
    height: StyleSheet.hairlineWidth,
    marginVertical: getScaleWidth(14),
    backgroundColor: colors.line,
  },
  heading: { fontSize: getScaleWidth(14), fontWeight: 'bold', color: colors.text },
  steps: { flexDirection: 'row', marginTop: getScaleWidth(12), marginHorizontal: getScaleWidth(-6) },
  actions: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: getScaleWidth(10),
    marginTop: getScaleWidth(12),
  },
  action: {
    minWidth: getScaleWidth(96),
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(12),
    borderWidth: 1,
    borderColor: colors.dark,
    borderRadius: getScaleWidth(8),
  },
  filled: { backgroundColor: colors.dark },
  idle: { borderColor: IDLE },
  pressed: { opacity: 0.7 },
  actionText: { fontSize: getScaleWidth(14), color: colors.dark },
  filledText: { color: colors.white },
  idleText: { color: IDLE },
});

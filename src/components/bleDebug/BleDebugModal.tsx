/*
 * Shows a debug panel that drives the Bluetooth simulator by hand. The buttons come from the
 * tables in sections, and a press passes the row's entries on to the simulator. Status lines read
 * the models directly and render again when these change. Permission texts appear in a second
 * dialog, held as one notice in the panel's state, and clearing the history asks for confirmation
 * first.
 */
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { Overlay } from '@/components/dialogs/Overlay';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { colorStyles } from '@/core/styles';
import { showToast } from '@/core/toast';
import {
  directUpdateState,
  getDebugPermissions,
  simulateCommand,
  simulateStatusReport,
} from '@/services/ble/debugSimulator';
import { useModel } from '@/store/createModel';
import { bleCommModel } from '@/store/models/bleCommModel';
import { bleKeyModel } from '@/store/models/bleKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { Text } from '../Text';
import {
  permissionDetails,
  permissionMatching,
  permissionSource,
  refreshPermissions,
  type Notice,
} from './permissionNotices';
import { commandSections, directRows, reportSections } from './sections';

/**
 * Keyed by outcome, so a command button finds its colour with accents[outcome]; a new outcome
 * needs an entry here. The last one is for the button that clears the history.
 */
const accents = {
  success: '#2E9E5B',
  failed: '#D64545',
  timeout: '#E08A1E',
  clear: '#D9541E',
};

/**
 * What ButtonRow needs for one button. The tables hold plain tuples, which the panel maps to this
 * shape.
 */
interface Action {
  label: string;
  color: string;
  onPress: () => void;
}

/**
 * Buttons share the width equally. The label is also the React key, so labels within one row must
 * differ.
 */
const ButtonRow = ({ actions }: { actions: Action[] }) => (
  <View style={styles.row}>
    {actions.map(({ label, color, onPress }) => (
      <Pressable
        key={label}
        accessibilityRole="button"
        style={({ pressed }) => [styles.button, { backgroundColor: color }, pressed && styles.pressed]}
        onPress={onPress}
      >
        <Text style={styles.buttonText}>{label}</Text>
      </Pressable>
    ))}
  </View>
);

/**
 * Selects the whole Bluetooth state, so the history and the current command are both followed.
 */
function StatusLines() {
  const { commandHistory, currentCommand } = useModel(bleCommModel, (state) => state);
  // Both change the list that is counted here.
  useModel(bleKeyModel, (state) => state.vehiclePermissions);
  // The results of these two calls are dropped on purpose: they only cause a new render, in which
  // permissionSource and getDebugPermissions are read afresh.
  useModel(vehicleModel, (state) => state.currentCar);
  // Goes through the history once per status. A record with a status other than the three shown
  // would count in the total alone, so the three need not add up to it.
  const count = (status: string) => commandHistory.filter((record) => record.status === status).length;
  return (
    <View style={styles.status}>
      <Text style={styles.small}>
        权限来源: {permissionSource()} | 权限数: {getDebugPermissions().length}
      </Text>
      <View style={styles.ends}>
        <Text style={styles.small}>指令历史: {commandHistory.length}/100 条</Text>
        <Text style={styles.small}>当前指令: {currentCommand?.type ?? '无'}</Text>
      </View>
      {commandHistory.length > 0 && (
        <Text style={styles.small}>
          成功: {count('success')} | 失败: {count('failed')} | 超时: {count('timeout')}
        </Text>
      )}
    </View>
  );
}

/**
 * Shows whatever notice it is given and hides when there is none; the fallbacks cover the renders
 * without one.
 */
function NoticeDialog({ notice, onClose }: { notice?: Notice; onClose: () => void }) {
  const choices = notice?.choices.map(({ label, onPress }) => ({
    label,
    color: colors.text,
    // Closing must come first. A choice may set the next notice, as the matching test does, and
    // closing after it would wipe that notice before it was shown.
    onPress: () => {
      onClose();
      onPress?.();
    },
  }));
  return (
    <Overlay name={notice?.title ?? ''} visible={!!notice} onClose={onClose} animation="fade">
      <View style={[styles.panel, styles.notice]}>
        <Text style={styles.title}>{notice?.title}</Text>
        <ScrollView>
          <Text style={styles.noticeText}>{notice?.text}</Text>
        </ScrollView>
        <ButtonRow actions={choices ?? []} />
      </View>
    </Overlay>
  );
}

/** Plays the vehicle's part on the Bluetooth road: outcomes of commands, reports, and state without either. */
export function BleDebugModal({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  // Follows the window, so the panel's limit adapts when its size changes: a height of 800 allows
  // 640.
  const { height } = useWindowDimensions();
  // Holds for this panel only and starts on again when it is mounted anew. It gates simulated
  // commands, direct updates and clearing; reports, the smart cleanup and the buttons above the
  // list work regardless.
  const [isEnabled, setIsEnabled] = useState(true);
  // One slot for both permission dialogs, so setting a notice replaces the one before.
  const [notice, setNotice] = useState<Notice>();
  const [isClearing, setIsClearing] = useState(false);
  // Comes from the shared model, unlike the switch above, so a change made elsewhere shows here
  // too.
  const debugMode = useModel(bleCommModel, (state) => state.debugMode);

  // Wraps work into a press handler. When the panel is switched off, the press gives a toast and
  // the work is not run.
  const whenEnabled = (work: () => void) => () => (isEnabled ? work() : showToast('调试功能已禁用'));
  // `debugMode` is still the value from before the press, also after the update. The toast
  // therefore reads it the other way round: from off, the model gets true and the toast says 开启.
  const toggleDebugMode = () => {
    bleCommModel.updateDebugMode(!debugMode);
    showToast(`调试模式已${debugMode ? '关闭' : '开启'}`);
    onClose();
  };
  // Runs once the confirmation is accepted; the button in the list only opens that dialog. It
  // closes the whole panel afterwards.
  const clearHistory = () => {
    bleCommModel.clearCommandHistory();
    showToast('已清空指令历史记录');
    onClose();
  };
  // Leaves the panel open, so StatusLines can show the counts that remain.
  const cleanHistory = () => {
    bleCommModel.smartCleanHistory();
    showToast('已执行智能清理');
  };

  // The notice and the confirmation stand beside the panel, not inside it, and each has its own
  // condition for being visible.
  return (
    <>
      <Overlay name="蓝牙调试工具" visible={visible} onClose={onClose} maskColor="rgba(0, 0, 0, 0.5)">
        <View style={[styles.panel, { maxHeight: height * 0.8 }]}>
          <View style={styles.header}>
            <Text style={styles.headerText}>蓝牙调试工具</Text>
            <Pressable accessibilityRole="button" accessibilityLabel="关闭" hitSlop={12} onPress={onClose}>
              <Text style={styles.headerText}>×</Text>
            </Pressable>
          </View>
          <ButtonRow
            actions={[
              {
                label: isEnabled ? '已启用' : '已禁用',
                color: isEnabled ? colors.text : colors.textPlaceholder,
                onPress: () => setIsEnabled(!isEnabled),
              },
              {
                label: debugMode ? '调试开启' : '调试关闭',
                color: debugMode ? accents.success : colors.textPlaceholder,
                onPress: toggleDebugMode,
              },
            ]}
          />
          <ButtonRow
            actions={[
              {
                label: '查看权限掩码',
                color: colors.blue,
                // The inner callback is handed to the details notice as its test choice.
                // permissionMatching runs only when that is pressed, so it reads the permissions
                // as they are then, and its result takes the place of the details.
                onPress: () => setNotice(permissionDetails(() => setNotice(permissionMatching()))),
              },
              { label: '刷新权限', color: accents.timeout, onPress: () => void refreshPermissions() },
            ]}
          />
          <StatusLines />

          <ScrollView style={styles.scroll}>
            {commandSections.map(({ title, kind, rows }) => (
              <View key={title}>
                <Text style={styles.title}>{title}</Text>
                {rows.map((row) => (
                  <ButtonRow
                    key={row[0][0]}
                    actions={row.map(([label, action, outcome]) => ({
                      label,
                      color: accents[outcome],
                      onPress: whenEnabled(() => void simulateCommand(kind, action, outcome)),
                    }))}
                  />
                ))}
              </View>
            ))}

            <Text style={styles.title}>📊 状态上报模拟（0x51协议）</Text>
            {reportSections.map(({ title, rows }) => (
              <View key={title}>
                <Text style={styles.subTitle}>{title}</Text>
                {rows.map((row) => (
                  <ButtonRow
                    key={row[0][0]}
                    actions={row.map(([label, kind, value]) => ({
                      label,
                      color: colors.blue,
                      // Kind and value go on unchanged from the table, so a number such as 20
                      // arrives as a number.
                      onPress: () => void simulateStatusReport(kind, value),
                    }))}
                  />
                ))}
              </View>
            ))}

            <Text style={styles.title}>直接状态更新（不发送指令）</Text>
            {directRows.map((row) => (
              <ButtonRow
                key={row[0][0]}
                actions={row.map(([label, kind, action]) => ({
                  label,
                  color: colors.blue,
                  onPress: whenEnabled(() => directUpdateState(kind, action)),
                }))}
              />
            ))}

            <Text style={styles.title}>工具</Text>
            <ButtonRow
              actions={[
                { label: '清空历史', color: accents.clear, onPress: whenEnabled(() => setIsClearing(true)) },
                { label: '智能清理', color: colors.blue, onPress: cleanHistory },
              ]}
            />
          </ScrollView>
        </View>
      </Overlay>
      <NoticeDialog notice={notice} onClose={() => setNotice(undefined)} />
      <ClearModal
        visible={isClearing}
        title="确认清空"
        content="确定要清空所有指令历史记录吗？"
        onClose={() => setIsClearing(false)}
        onConfirm={clearHistory}
      />
    </>
  );
}

/**
 * The panel clips its content, which rounds the coloured header's corners with it. Titles and
 * button rows keep the same side distance of 12, so they line up.
 */
const styles = StyleSheet.create({
  panel: {
    width: '90%',
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
    paddingBottom: getScaleWidth(12),
  },
  notice: { maxHeight: '70%', paddingHorizontal: getScaleWidth(8) },
  noticeText: { padding: getScaleWidth(12), fontSize: getScaleWidth(13), lineHeight: getScaleWidth(20) },
  header: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    padding: getScaleWidth(14),
    marginBottom: getScaleWidth(6),
    backgroundColor: colors.text,
  },
  headerText: { color: colors.white, fontSize: getScaleWidth(17), fontWeight: '700' },
  row: {
    flexDirection: 'row',
    gap: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(12),
    marginTop: getScaleWidth(8),
  },
  button: {
    flex: 1,
    minHeight: getScaleWidth(36),
    borderRadius: getScaleWidth(6),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(4),
  },
  pressed: { opacity: 0.7 },
  buttonText: { color: colors.white, fontSize: getScaleWidth(12), fontWeight: '600', textAlign: 'center' },
  status: { padding: getScaleWidth(12), gap: getScaleWidth(4) },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  small: { fontSize: getScaleWidth(12), color: colorStyles.__color_auxiliary_.color },
  scroll: { height: getScaleWidth(600) },
  title: {
    fontSize: getScaleWidth(15),
    fontWeight: '700',
    color: colors.text,
    marginTop: getScaleWidth(16),
    marginHorizontal: getScaleWidth(12),
  },
  subTitle: {
    fontSize: getScaleWidth(14),
    color: colors.text,
    marginTop: getScaleWidth(10),
    marginHorizontal: getScaleWidth(12),
  },
});

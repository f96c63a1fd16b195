import { useState } from 'react';
import { Keyboard, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { reqVehicleEnable, type VehicleBaseRecord } from '@/api/vehicleBinding';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { Text, TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import { useNewest } from '@/core/newest';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { isVinSuffix, vinSuffixOf } from './bindingRules';

interface SearchFormProps {
  /** The user's vehicles: they can't be added again. */
  data: FleetVehicleRecord[];
  onConfirm: (vehicle: VehicleBaseRecord) => void;
}

/** What was found, or why there is nothing. */
async function search(vinSuffix: string): Promise<{ vehicles: VehicleBaseRecord[]; fault?: string }> {
  try {
    const { code, msg, data } = await reqVehicleEnable(vinSuffix);
    if (code === 200 && data?.length) return { vehicles: data };
    const isNoneFound = code === 200 || !!data;
    return { vehicles: [], fault: (!isNoneFound && msg) || '未找到车辆信息' };
  } catch {
    return { vehicles: [], fault: '车辆信息查询异常！' };
  }
}

/** Finds the vehicle to bind by the end of its VIN. */
export function SearchForm({ data, onConfirm }: SearchFormProps) {
  const [text, setText] = useState('');
  const [found, setFound] = useState<VehicleBaseRecord[]>([]);
  const [phase, setPhase] = useState<'idle' | 'searching' | 'done'>('idle');
  const begin = useNewest();
  const isComplete = isVinSuffix(text);

  const change = (typed: string) => {
    begin.cancel();
    setText(vinSuffixOf(typed));
    setPhase('idle');
  };

  const submit = async () => {
    if (!isComplete) return;
    Keyboard.dismiss();
    const isNewest = begin();
    setPhase('searching');
    const { vehicles, fault } = await search(text);
    if (!isNewest()) return;
    if (fault) showToast(fault);
    setFound(vehicles);
    setPhase('done');
  };

  const add = (vehicle: VehicleBaseRecord) =>
    data.some(({ vin }) => vin === vehicle.vin) ? showToast('该车辆已添加') : onConfirm(vehicle);

  return (
    <View style={styles.page}>
      <View style={styles.search}>
        <TextInput
          value={text}
          onChangeText={change}
          onSubmitEditing={submit}
          placeholder="请输入车架号（VIN后8位）"
          placeholderTextColor={colors.textPlaceholder}
          keyboardType="ascii-capable"
          autoCapitalize="characters"
          autoCorrect={false}
          returnKeyType="search"
          style={styles.input}
        />
        <Pressable
          accessibilityRole="button"
          aria-disabled={!isComplete}
          disabled={!isComplete}
          onPress={submit}
          style={({ pressed }) => [styles.button, !isComplete && styles.idle, pressed && styles.pressed]}
        >
          <Text style={styles.buttonText}>确定</Text>
        </Pressable>
      </View>
      {phase === 'searching' ? (
        <LoadingPage background={false} style={styles.loading} />
      ) : (
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.results}>
          {found.map((vehicle) => (
            <Result key={vehicle.vin} vehicle={vehicle} onAdd={() => add(vehicle)} />
          ))}
          {phase === 'done' && !found.length && (
            <View>
              <EmptyCarTip tip="暂无搜索结果" />
            </View>
          )}
          <Text style={styles.hint}>如您需要批量添加车辆, 请联系您的购车客户经理, 协助您完成车辆添加</Text>
        </ScrollView>
      )}
    </View>
  );
}

function Result({ vehicle, onAdd }: { vehicle: VehicleBaseRecord; onAdd: () => void }) {
  const facts = [
    ['车辆VIN:', vehicle.vin],
    ['车辆类型:', vehicle.model],
    ['车型名称:', vehicle.modelVersion],
  ];
  return (
    <View style={styles.result}>
      {facts.map(([name, value]) => (
        <View key={name} style={styles.fact}>
          <Text style={styles.factName}>{name}</Text>
          <Text style={styles.factValue}>{value || '--'}</Text>
        </View>
      ))}
      <Pressable
        accessibilityRole="button"
        onPress={onAdd}
        style={({ pressed }) => [styles.add, pressed && styles.pressed]}
      >
        <Text style={styles.addText}>确定添加</Text>
      </Pressable>
    </View>
  );
}

const MAIN = colors.text;

const styles = StyleSheet.create({
  page: { flex: 1 },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    margin: getScaleWidth(14),
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: getScaleWidth(48),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
    fontSize: getScaleWidth(15),
    fontVariant: ['tabular-nums'],
    color: MAIN,
  },
  button: {
    height: getScaleWidth(48),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(22),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.blue,
  },
  idle: { backgroundColor: colors.disabled },
  pressed: { opacity: 0.7 },
  buttonText: { fontSize: getScaleWidth(15), fontWeight: '500', color: colors.white },
  loading: { flex: 1 },
  results: { paddingHorizontal: getScaleWidth(14), paddingBottom: getScaleWidth(24), gap: getScaleWidth(12) },
  hint: {
    paddingHorizontal: getScaleWidth(6),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    color: colors.textSoft,
  },
  result: { padding: getScaleWidth(16), borderRadius: getScaleWidth(12), backgroundColor: colors.white },
  fact: { flexDirection: 'row', marginBottom: getScaleWidth(10) },
  factName: {
    width: getScaleWidth(76),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    color: colors.textSoft,
  },
  factValue: { flex: 1, fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: MAIN },
  add: {
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: getScaleWidth(6),
    borderWidth: 1,
    borderColor: colors.blue,
    borderRadius: getScaleWidth(8),
  },
  addText: { fontSize: getScaleWidth(15), fontWeight: '500', color: colors.blue },
});

import type { ComponentProps } from 'react';
import { DialogModal } from '@/components/dialogs/DialogModal';

type BluetoothExplanationProps = Omit<ComponentProps<typeof DialogModal>, 'title' | 'content'>;

/** What Bluetooth's permissions are for, before the phone asks for them. */
export function BluetoothExplanation(props: BluetoothExplanationProps) {
  return (
    <DialogModal
      {...props}
      givesWay
      title="我们将获取蓝牙和附近设备权限"
      content="用于连接车辆蓝牙，以通过蓝牙解闭车门、开关空调、启动车辆等。"
    />
  );
}

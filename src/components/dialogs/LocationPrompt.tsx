import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { LOCATION_DISABLE } from '@/core/flags';
import { checkLocationPermissions, PermissionType, reqLocationPermission } from '@/core/permissions';
import { useGeoLocation } from '@/services/geolocation';
import { DialogModal } from './DialogModal';

interface LocationPromptProps {
  /** What the phone's position is good for. */
  content: string;
  /** Nothing is asked until this ends: say, while a list loads. */
  waits?: boolean;
  /** The screen settles before the question covers it. */
  settleMs?: number;
  /**
   * Positions keep coming for as long as the screen is there: "always", or only once the user has been "asked". Else
   * one is enough, also a stored one of the last hour.
   */
  keepListening?: 'always' | 'asked';
  /** The user has let the phone tell its position. */
  onGranted?: () => void;
}

/**
 * Where no position is asked for at launch, a screen that needs one asks, once and in front. Positioning that it has
 * begun ends with it.
 */
export function LocationPrompt({
  content,
  waits = false,
  settleMs = 0,
  keepListening,
  onGranted,
}: LocationPromptProps) {
  const isFocused = useIsFocused();
  const isDone = useRef(!LOCATION_DISABLE);
  const [isOpen, setOpen] = useState(false);
  const initGeoLocation = useGeoLocation();

  useEffect(() => {
    if (!isFocused || waits || isDone.current) return;
    isDone.current = true;
    let isHere = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const start = async () => {
      const permission = await checkLocationPermissions();
      if (permission === PermissionType.Allow) return initGeoLocation(keepListening === 'always');
      if (permission === PermissionType.Refuse || !isHere) return;
      timer = setTimeout(() => setOpen(true), settleMs);
    };
    void start();
    return () => {
      isHere = false;
      clearTimeout(timer);
    };
  }, [isFocused, waits, settleMs, keepListening, initGeoLocation]);

  const ask = async () => {
    if (!(await reqLocationPermission())) return;
    await initGeoLocation(!!keepListening);
    onGranted?.();
  };
  return (
    <DialogModal
      visible={isOpen}
      title="我们将获取定位权限"
      content={content}
      onModalClose={() => setOpen(false)}
      onConfirm={() => void ask()}
      givesWay
    />
  );
}

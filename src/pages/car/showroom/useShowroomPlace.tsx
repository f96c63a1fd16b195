/*
 * Waits until the showroom has been opened and a few seconds have passed, then looks for the
 * position once, as soon as the page is in front and uncovered. locate decides by permission and
 * stored flag whether to go ahead or to have the notice shown first; confirming the notice leads
 * on to the system's question. The caller has to render the returned notice and may call locate
 * itself at any time.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { DialogModal } from '@/components/dialogs/DialogModal';
import { useIsOverlayOpen } from '@/components/dialogs/Overlay';
import { LOCATION_DISABLE } from '@/core/flags';
import { checkLocationPermissions, PermissionType, reqLocationPermission } from '@/core/permissions';
import { DataStorage } from '@/core/storage';
import { useGeoLocation } from '@/services/geolocation';

const NOTICED_KEY = 'AcquisitionLocation';
const SETTLE_MS = 3000;

/**
 * The phone's position, for the nearest dealer and for booking a test drive. Where the system asks for it, a notice says
 * first what it is good for, once the user has had a look around.
 */
export function useShowroomPlace() {
  const isFocused = useIsFocused();
  const isCovered = useIsOverlayOpen();
  const [hasBeenOpen, setHasBeenOpen] = useState(isFocused);
  // Set while rendering, which React allows under such a condition. It never goes back, so leaving
  // the page does not restart the wait.
  if (isFocused && !hasBeenOpen) setHasBeenOpen(true);
  const [isDue, setDue] = useState(false);
  // Keeps the automatic search to one for each mount, however often the page is covered and freed
  // again.
  const hasBegun = useRef(false);
  const [isNoticeOpen, setNoticeOpen] = useState(false);
  const initGeoLocation = useGeoLocation();

  const ask = async () => {
    if (await reqLocationPermission()) await initGeoLocation();
  };
  /** Gives whether the notice must come first. */
  const locate = async () => {
    const permission = await checkLocationPermissions();
    if (permission === PermissionType.Refuse) return false;
    // Returns before anything is asked of the system, so the notice comes first even where the
    // permission is already granted.
    if (LOCATION_DISABLE && (await DataStorage.get(NOTICED_KEY)) !== 'true') return true;
    await (permission === PermissionType.Allow ? initGeoLocation() : ask());
    return false;
  };

  useEffect(() => {
    if (!hasBeenOpen) return;
    const timer = setTimeout(() => setDue(true), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [hasBeenOpen]);

  // Calls the latest locate without making it a dependency, which would run the effect after each
  // render.
  const begin = useEffectEvent(locate);
  const isFree = isFocused && !isCovered;
  useEffect(() => {
    if (!isDue || !isFree || hasBegun.current) return;
    hasBegun.current = true;
    void begin().then(setNoticeOpen);
  }, [isDue, isFree]);

  const notice = (
    <DialogModal
      visible={isNoticeOpen}
      title="我们将获取定位权限"
      content="开启后，可通过定位信息，自动定位到您所在城市，方便预约试用信息提交"
      givesWay
      onModalClose={() => setNoticeOpen(false)}
      onConfirm={() => {
        // Saved only on confirmation, so a notice closed otherwise comes again next time. ask does
        // not read the flag and need not wait for it.
        void DataStorage.save(NOTICED_KEY, 'true');
        void ask();
      }}
    />
  );
  return { locate: () => locate().then(setNoticeOpen), notice };
}

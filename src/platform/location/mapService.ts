/*
 * Offers the native map service as a Geolocation. configure has to come first: it creates the
 * promise that start and stop wait for, and without it they only note the wish. Positions arrive
 * as native events and are reshaped for the listener.
 */
import { Platform } from 'react-native';
import { onNativeEvent } from '../nativeModule';
import type { Geolocation, PhoneLocation } from './types';

export interface MapServiceModule {
  init(apiKey: string): Promise<void>;
  start(): void;
  stop(): void;
  // Android
  setLocationMode?(mode: 'Battery_Saving' | 'Device_Sensors' | 'Hight_Accuracy'): void;
  setNeedAddress?(on: boolean): void;
  setWifiScan?(on: boolean): void;
  // iOS
  setDesiredAccuracy?(code: number): void;
  setLocatingWithReGeocode?(on: boolean): void;
  setReGeocodeTimeout?(seconds: number): void;
}

export function mapServiceGeolocation(module: MapServiceModule): Geolocation {
  let ready: Promise<void> | undefined;
  let wanted = false;

  return {
    configure({ apiKey, reGeocodeTimeoutMs }) {
      // A failure in init or in the settings is swallowed, so ready resolves anyway and a wanted
      // start still reaches the module.
      ready = module
        .init(apiKey)
        .then(() => {
          if (Platform.OS === 'android') {
            module.setLocationMode?.('Hight_Accuracy');
            module.setNeedAddress?.(true);
            module.setWifiScan?.(false);
          } else {
            module.setDesiredAccuracy?.(3);
            module.setLocatingWithReGeocode?.(true);
            // The module takes seconds: 10000 ms become 10.
            module.setReGeocodeTimeout?.(reGeocodeTimeoutMs / 1000);
          }
        })
        .catch(() => {});
    },
    start() {
      wanted = true;
      // The service can't start before it knows its key; by then nobody may want it any more.
      void ready?.then(() => wanted && module.start());
    },
    stop() {
      wanted = false;
      // Only the last wish counts: after start and stop in quick succession before ready, the
      // start is skipped and just this stop goes through.
      void ready?.then(() => !wanted && module.stop());
    },
    // errorCode 0 is a default that the module's own code overrides. The name falls back to
    // poiName, and an empty event is passed on as it is.
    onLocation: (listener) =>
      onNativeEvent<(PhoneLocation & { poiName?: string }) | undefined>(
        module,
        'AMapGeolocation',
        (location) =>
          listener(location && { errorCode: 0, ...location, name: location.name ?? location.poiName }),
      ),
  };
}

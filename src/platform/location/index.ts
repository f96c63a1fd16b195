import { nativeModule } from '../nativeModule';
import { mapServiceGeolocation, type MapServiceModule } from './mapService';
import { systemGeolocation } from './system';

const mapService = nativeModule<MapServiceModule>('AMapGeolocation');

/** Without the map service in the build, the phone's own positioning does the job. */
export const geolocation = mapService ? mapServiceGeolocation(mapService) : systemGeolocation;

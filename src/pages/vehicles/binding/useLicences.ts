import { useState } from 'react';
import { reqUploadDriverLicense, reqUploadDrivingLicense } from '@/api/vehicleBinding';
import type { PickedPhoto } from '@/components/pictures/CameraModal';
import { errorText } from '@/core/errorText';
import { useNewest } from '@/core/newest';
import { legible } from '@/core/read';
import { showToast } from '@/core/toast';
import { uploadFile } from '@/services/uploadFile';
import type { LicencePhotoKind, VehicleBindingForm } from './bindingRules';

export const licenceNames: Record<LicencePhotoKind, string> = { driving: '行驶证', driver: '驾驶证' };

const folders: Record<LicencePhotoKind, string> = { driving: 'driving-license/', driver: 'driver-license/' };

const readers: Record<LicencePhotoKind, (address: string) => Promise<VehicleBindingForm | undefined>> = {
  async driving(address) {
    const { code, data } = await reqUploadDrivingLicense(address);
    return code === 200 && data ? data : undefined;
  },
  async driver(address) {
    const { code, data } = await reqUploadDriverLicense(address);
    return code === 200 && data ? { name: data.name, idCardNumber: data.number } : undefined;
  },
};

const none: Record<LicencePhotoKind, string> = { driving: '', driver: '' };

/** The two licences on their way to the cloud; `onRead` gets what it reads off their pictures. */
export function useLicences(onRead: (entries: VehicleBindingForm) => void) {
  const [previews, setPreviews] = useState(none);
  const [addresses, setAddresses] = useState(none);
  /** The licence whose picture is on its way: one at a time. */
  const [uploading, setUploading] = useState<LicencePhotoKind>();
  const begin = useNewest();

  const add = async (kind: LicencePhotoKind, photo: PickedPhoto, localFile: string) => {
    const isHere = begin();
    try {
      const address = await uploadFile(localFile, folders[kind]);
      if (!address || !isHere()) return;
      const entries = await readers[kind](address).catch(() => undefined);
      if (!isHere()) return;
      if (entries) onRead(legible(entries));
      else showToast(`${licenceNames[kind]}识别失败！`);
      // The picture counts either way: what can't be read is typed.
      setPreviews((all) => ({ ...all, [kind]: photo.file }));
      setAddresses((all) => ({ ...all, [kind]: address }));
    } catch (error) {
      if (isHere()) showToast(errorText(error));
    } finally {
      setUploading(undefined);
    }
  };

  return { previews, addresses, uploading, setUploading, add };
}

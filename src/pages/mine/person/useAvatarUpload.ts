import { useState } from 'react';
import { errorText } from '@/core/errorText';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { showToast } from '@/core/toast';
import { uploadFile } from '@/services/uploadFile';

/** Brings a picked picture to the cloud; `onEnd` gets its address, or an empty text when it didn't arrive. */
export function useAvatarUpload(onEnd: (address: string) => void) {
  const [preview, setPreview] = useState<string>();
  const [uploading, setUploading] = useState(false);
  const begin = useNewest();

  const upload = async (picture: string, localFile: string) => {
    const isNewest = begin();
    setPreview(picture);
    setUploading(true);
    let address: string | undefined;
    try {
      address = await uploadFile(localFile, 'headImage/');
      if (!address) throw new Error('头像上传失败，请重试');
    } catch (error) {
      logError('[头像]', error);
      if (isNewest()) showToast(errorText(error));
    }
    if (!isNewest()) return;
    if (!address) setPreview(undefined);
    setUploading(false);
    onEnd(address ?? '');
  };
  return { preview, uploading, upload };
}

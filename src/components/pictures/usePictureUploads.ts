import { useEffect, useRef, useState } from 'react';
import { errorText } from '@/core/errorText';
import { logError } from '@/core/log';
import { showToast } from '@/core/toast';
import { uploadFile } from '@/services/uploadFile';

interface HeldPicture {
  id: number;
  /** For the eye, at once. */
  preview: string;
  /** Where the cloud keeps it, once it is there. */
  address?: string;
}

/**
 * The pictures of a form on their way to a folder of the object storage. One that fails is told and goes; one that the
 * user removes meanwhile neither returns nor holds anything up.
 *
 *     const pictures = usePictureUploads('feedback/');
 *     <PictureTiles pictures={pictures} most={2} noticeKey="feedbackPModalType" />
 *     if (pictures.uploading) return showToast('图片上传中，请稍候');
 *     await reqFeedback({ images: pictures.addresses.join(',') });
 */
export function usePictureUploads(dirName: string) {
  const [held, setHeld] = useState<HeldPicture[]>([]);
  const lastId = useRef(0);
  /** What the user still wants: empty once the screen has gone. */
  const [wanted] = useState(() => new Set<number>());
  useEffect(() => () => wanted.clear(), [wanted]);

  const remove = (id: number) => {
    wanted.delete(id);
    setHeld((all) => all.filter((picture) => picture.id !== id));
  };

  const add = async (preview: string, localFile: string) => {
    const id = ++lastId.current;
    wanted.add(id);
    setHeld((all) => [...all, { id, preview }]);
    try {
      const address = await uploadFile(localFile, dirName);
      if (!address) throw new Error('Failed to fetch OBS token');
      setHeld((all) => all.map((picture) => (picture.id === id ? { ...picture, address } : picture)));
    } catch (error) {
      logError('Upload failed:', error);
      if (!wanted.has(id)) return;
      showToast(errorText(error));
      remove(id);
    }
  };

  return {
    held,
    add,
    remove,
    addresses: held.flatMap(({ address }) => address ?? []),
    uploading: held.some(({ address }) => !address),
  };
}

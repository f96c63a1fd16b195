/*
 * Lets up to two pictures be added and uploaded; submitting sends nothing itself and only tells
 * whether uploads are still running or how many are done.
 */
import { PictureTiles } from '@/components/pictures/PictureTiles';
import { usePictureUploads } from '@/components/pictures/usePictureUploads';
import { showToast } from '@/core/toast';
import { ButtonRow } from './ButtonRow';

export function UploadSample() {
  const pictures = usePictureUploads('feedback/');
  const submit = () =>
    showToast(pictures.uploading ? '图片上传中，请稍候' : `${pictures.addresses.length}张图片已上传`);
  return (
    <>
      <PictureTiles pictures={pictures} most={2} noticeKey="samplesPModalType" />
      <ButtonRow actions={{ 提交: submit }} />
    </>
  );
}

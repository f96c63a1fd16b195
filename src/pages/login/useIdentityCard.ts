/*
 * Uploads the photos of an identity card, one per call of add, and has the server read them once
 * both sides have an address. What it reads is merged into the form over what was typed. After
 * each wait, add asks isHere before it writes pictures or form.
 */
import { useState } from 'react';
import { reqUploadUesrLicense } from '@/api/realName';
import { errorText } from '@/core/errorText';
import { useNewest } from '@/core/newest';
import { legible } from '@/core/read';
import { showToast } from '@/core/toast';
import { uploadFile } from '@/services/uploadFile';
import { readForm, type IdentityForm, type IdentityPictures } from './identityRules';

export type Side = keyof IdentityPictures;

const FOLDER = 'app-image/authentic/';
const TYPE_IT = '请手动输入信息!';

/** The two sides of an identity card on their way to the cloud, and the form that it reads from them. */
export function useIdentityCard() {
  const [pictures, setPictures] = useState<IdentityPictures>({ portrait: '', emblem: '' });
  const [form, setForm] = useState<IdentityForm>({ name: '', idCard: '', start: '', end: '' });
  /** The side whose picture is on its way: one at a time. */
  const [uploading, setUploading] = useState<Side>();
  const begin = useNewest();

  // A failed request becomes a reply with code 0, so refusals and failures share the toast below.
  // Undefined tells add that there is nothing to merge.
  const read = async ({ emblem, portrait }: IdentityPictures) => {
    const reply = await reqUploadUesrLicense(emblem, portrait).catch((error) => ({
      code: 0,
      msg: errorText(error),
      data: null,
    }));
    if (reply.code === 200 && reply.data) return readForm(reply.data);
    showToast(`${reply.code === 200 ? '身份证识别失败' : reply.msg},${TYPE_IT}`);
    return undefined;
  };

  const add = async (side: Side, localFile: string) => {
    const isHere = begin();
    try {
      const address = await uploadFile(localFile, FOLDER);
      if (!isHere()) return;
      if (!address) return showToast('图片上传失败，请重试');
      // Built by hand because setPictures does not change `pictures` within this call, and the
      // check for both sides needs the new address at once.
      const both = { ...pictures, [side]: address };
      setPictures(both);
      const card = both.portrait && both.emblem ? await read(both) : undefined;
      // The updater merges into the form as it is now, so text typed during the request survives
      // in the fields that legible(card) does not carry.
      if (card && isHere()) setForm((typed) => ({ ...typed, ...legible(card) }));
    } catch (error) {
      if (isHere()) showToast(errorText(error));
    } finally {
      setUploading(undefined);
    }
  };

  const change = (fields: Partial<IdentityForm>) => setForm({ ...form, ...fields });
  return { pictures, form, change, uploading, setUploading, add };
}

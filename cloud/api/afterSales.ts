/*
 * Gives out the service telephone numbers, without a sign-in, and takes feedback from signed-in
 * users. Feedback needs a type, a description that is more than blanks, and pictures that have
 * been uploaded before.
 */
import type { CloudPart } from '../context';
import { fail, ok } from '../reply';
import { isUploaded } from '../uploads';

const lines = [
  { name: '24小时救援热线', phone: '400-000-0000' },
  { name: '配件咨询', phone: '400-000-0001' },
  { name: '氢燃料系统技术支持', phone: '400-000-0002' },
  { name: '服务监督', phone: '400-000-0003' },
];

const afterSales: CloudPart = (app, cloud) => {
  const family = '/app/app-foundation/v1.0';

  app.get(`${family}/after-sale/list-phone`, async () => ok(lines));

  app.post<{ Body: { type?: string; content?: string; images?: string } }>(
    `${family}/feedback/submit`,
    async (request) => {
      cloud.requireAccount(request);
      const { type, content, images = '' } = request.body ?? {};
      if (!type || !content?.trim()) return fail('请填写投诉类型和问题描述');
      // The names come as one text with commas between them. Empty pieces are dropped, so feedback
      // without pictures passes: `every` is true for an empty list.
      const pictures = images.split(',').filter(Boolean);
      return pictures.every((picture) => isUploaded(cloud, picture)) ? ok(null) : fail('图片不存在');
    },
  );
};
export default afterSales;

import { savePDF } from './savePDF';

const mockPhone = { isAndroid: true, mayWrite: true };
const mockSave = jest.fn(async (_address: string, _folder: string) => {});
jest.mock('@/core/phone', () => ({
  get isAndroid() {
    // The log asks too, before the tests begin.
    return mockPhone?.isAndroid;
  },
}));
jest.mock('@/core/permissions', () => ({ judgeAndroidWrite: async () => mockPhone.mayWrite }));
jest.mock('@/platform/documentFiles', () => ({
  documentFiles: { save: (address: string, folder: string) => mockSave(address, folder) },
}));

const refuse = () => Promise.reject(new Error('HTTP 404'));

test.each([
  { phone: { isAndroid: true }, refusals: 0, saved: true, folders: ['downloads'] },
  { phone: { isAndroid: true }, refusals: 1, saved: true, folders: ['downloads', 'documents'] },
  { phone: { isAndroid: true }, refusals: 2, saved: false, folders: ['downloads', 'documents'] },
  { phone: { isAndroid: true, mayWrite: false }, refusals: 0, saved: false, folders: [] },
  { phone: { isAndroid: false }, refusals: 0, saved: true, folders: ['documents'] },
  { phone: { isAndroid: false }, refusals: 1, saved: false, folders: ['documents'] },
])('$phone with $refusals refusals', async ({ phone, refusals, saved, folders }) => {
  Object.assign(mockPhone, { mayWrite: true }, phone);
  mockSave.mockReset().mockResolvedValue();
  for (let count = 0; count < refusals; count++) mockSave.mockImplementationOnce(refuse);
  expect(await savePDF('https://cloud.example/a.pdf')).toBe(saved);
  expect(mockSave.mock.calls.map(([, folder]) => folder)).toEqual(folders);
});

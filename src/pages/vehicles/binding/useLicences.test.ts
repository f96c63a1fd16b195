import { act, renderHook } from '@testing-library/react-native';
import { fakeCloud } from '@/testing/fakeCloud';
import { useLicences } from './useLicences';

jest.mock('@/services/uploadFile', () => ({ uploadFile: async () => 'https://cloud.example/a.jpg' }));

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info/driving';

test('what a photo doesn’t show leaves what was typed', async () => {
  fakeCloud({
    [`POST ${FAMILY}/permit`]: { code: 200, data: { vin: 'LZ1', plateNumber: '', owner: null } },
    [`POST ${FAMILY}/license`]: { code: 200, data: { number: '510104198001010011' } },
  });
  const read = jest.fn();
  const { result } = renderHook(() => useLicences(read));
  await act(() => result.current.add('driving', { file: 'data:' } as any, 'a.jpg'));
  await act(() => result.current.add('driver', { file: 'data:' } as any, 'a.jpg'));
  expect(read.mock.calls).toEqual([[{ vin: 'LZ1' }], [{ idCardNumber: '510104198001010011' }]]);
});

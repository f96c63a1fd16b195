/*
 * Checks that reading the two card photos fills only the fields the reply yields and keeps the
 * typed values elsewhere. The upload is mocked, so the one canned reply is all that reaches the
 * form.
 */
import { act, renderHook } from '@testing-library/react-native';
import { fakeCloud } from '@/testing/fakeCloud';
import { useIdentityCard } from './useIdentityCard';

jest.mock('@/services/uploadFile', () => ({ uploadFile: async () => 'https://cloud.example/a.jpg' }));

test('what the photos don’t show leaves what was typed', async () => {
  fakeCloud({
    'POST /app/app-vehicle-manager/v2.0/fleet-info/person/identity': {
      code: 200,
      data: { name: '赵敏', valid: '2015.03.01' },
    },
  });
  const { result } = renderHook(() => useIdentityCard());
  act(() => result.current.change({ name: '赵', idCard: '51010419800101001X', end: '长期' }));
  await act(() => result.current.add('portrait', 'a.jpg'));
  // The second side completes the pair and starts the reading: name is replaced, while idCard and
  // end stay as typed.
  await act(() => result.current.add('emblem', 'b.jpg'));
  expect(result.current.form).toEqual({
    name: '赵敏',
    idCard: '51010419800101001X',
    start: '2015.03.01',
    end: '长期',
  });
});

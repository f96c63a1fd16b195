import { renderHook, act } from '@testing-library/react-native';
import { fakeCloud } from '@/testing/fakeCloud';
import { httpClient } from './http';
import { useCloudReachable } from './reachability';

const ok = { code: 200, msg: '成功', data: null };

it('takes the cloud for lost after two requests without an answer, until the next one', async () => {
  fakeCloud({ 'GET /lost': 'offline', 'GET /gateway': 502, 'GET /broken': 500, 'GET /fine': ok });
  const { result } = renderHook(useCloudReachable);
  const ask = (path: string) => act(async () => void (await httpClient.get(path).catch(() => undefined)));

  await ask('/lost');
  await ask('/broken');
  await ask('/lost');
  expect(result.current).toBe(true);
  await ask('/gateway');
  expect(result.current).toBe(false);
  await ask('/fine');
  expect(result.current).toBe(true);
});

import { renderHook, act } from '@testing-library/react-native';
import { fakeCloud } from '@/testing/fakeCloud';
import { network } from '@/platform/network';
import { httpClient } from './http';
import { onSecondChance, useCloudReachable } from './reachability';

jest.mock('@/platform/network', () => ({ network: { onChange: jest.fn() } }));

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

  // The clock is set back.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() - 3600000);
  await ask('/lost');
  await ask('/lost');
  expect(result.current).toBe(false);
  jest.mocked(Date.now).mockRestore();
});

it('gives a second chance after however short a time without a network', () => {
  const [report] = jest.mocked(network.onChange).mock.calls[0];
  const heard = jest.fn();
  onSecondChance(heard);
  report(false);
  expect(heard).not.toHaveBeenCalled();
  report(true);
  expect(heard).toHaveBeenCalledTimes(1);
});

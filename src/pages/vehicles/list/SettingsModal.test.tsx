import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { PortalHost } from '@/components/dialogs/Portal';
import { userInfo } from '@/api/user';
import { getStoredJson } from '@/core/storage';
import { mineModel } from '@/store/models/mineModel';
import { fakeCloud, settle } from '@/testing/fakeCloud';
import { SettingsModal, type SettingsHandle } from './SettingsModal';

test('the chosen number also shows after a start without network', async () => {
  fakeCloud({
    'GET /app/fms-sys/v1.0/customNumber': { code: 200, data: 0 },
    'GET /app/fms-sys/v1.0/customNumber-set': { code: 200, data: null },
  });
  mineModel.changeState({ id: 7, isShowId: false });
  const modal = createRef<SettingsHandle>();
  render(
    <>
      <SettingsModal shareRef={modal} />
      <PortalHost />
    </>,
  );
  await act(async () => {
    modal.current?.showModal(true);
    await settle();
  });
  fireEvent.press(screen.getByRole('radio', { name: '自编号' }));
  await act(async () => {
    fireEvent.press(screen.getByText('确定'));
    await settle();
  });
  expect(mineModel.getState().userInfo.isShowId).toBe(true);
  expect(await getStoredJson('useInfo', userInfo)).toEqual({ id: 7, isShowId: true });
});

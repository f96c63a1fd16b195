/*
 * Opens the fleet tip through its ref and checks what appears by its button's label, or what
 * navigate was given. The ad parameters and the navigation are mocks. The open helper queues one
 * answer, renders the tip inside the InFront provider and then calls showModal(true).
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { publicBaseObsPath } from '@/core/config';
import { InFront } from '@/core/inFront';
import { loadAdsParams } from '@/store/models/activityModel';
import { FleetTipModal, type FleetTipHandle } from './FleetTipModal';
import { PortalHost } from './Portal';

const mockNavigate = jest.fn();
jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({ navigate: mockNavigate }) }));
jest.mock('@/store/models/activityModel', () => ({ loadAdsParams: jest.fn() }));

const tip = createRef<FleetTipHandle>();
const home = (isInFront = true) => (
  <InFront.Provider value={isInFront}>
    <FleetTipModal shareRef={tip} />
    <PortalHost />
  </InFront.Provider>
);

async function open(adsParams: object, isInFront?: boolean) {
  // Holds for one call only, so it has to be queued before showModal asks.
  jest.mocked(loadAdsParams).mockResolvedValueOnce(adsParams);
  render(home(isInFront));
  // The async act waits for the load, so the state set after it is on screen before the test
  // looks.
  await act(async () => tip.current?.showModal(true));
}

it('stays away without a picture to show', async () => {
  await open({ startPicture: { imageUrl: 'a.png' } });
  expect(screen.queryByLabelText('去看看')).toBeNull();
});

it('waits until Home is in front', async () => {
  await open({ popupPicture: { imageUrl: 'a.png' } }, false);
  expect(screen.queryByLabelText('去看看')).toBeNull();
  // No second showModal: the tip stayed visible in its state, and only the provider's value had
  // held it back.
  screen.rerender(home());
  expect(await screen.findByLabelText('去看看')).toBeTruthy();
});

it('opens the page that the picture names', async () => {
  await open({
    popupPicture: { name: '加入车队', title: '三步加入', imageUrl: '', detailUrl: 'https://a.example/join' },
  });
  fireEvent.press(screen.getByLabelText('去看看'));
  expect(mockNavigate).toHaveBeenCalledWith('FireInfo', {
    url: 'https://a.example/join',
    data: { name: '加入车队', detail: 'https://a.example/join', desc: '三步加入' },
  });
});

it('falls back on the page about adding a vehicle', async () => {
  // The picture exists, so the tip opens; its empty strings then give way to the defaults.
  await open({ popupPicture: { name: '', title: '', imageUrl: '', detailUrl: '' } });
  fireEvent.press(screen.getByLabelText('去看看'));
  const url = `${publicBaseObsPath}/app-image/join_business_v3.html`;
  expect(mockNavigate).toHaveBeenLastCalledWith('FireInfo', {
    url,
    data: { name: '如何添加车辆？', detail: url, desc: '如何添加车辆？' },
  });
});

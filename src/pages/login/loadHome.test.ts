/*
 * Checks which screen loadHome opens and with what data, while the two activity requests are
 * replaced by mocks. Most cases go through openedBy, which sets the answers, runs loadHome and
 * returns the first route handed to reset. Storage and the models are real and outlive a test, so
 * they are reset before each one.
 */
import { Access, DataStorage } from '@/core/storage';
import { activityModel } from '@/store/models/activityModel';
import { loginTipModel } from '@/store/models/loginTipModel';
import { loadHome } from './loadHome';

// The rest of the module stays real; only the two requests are replaced.
jest.mock('@/api/activity', () => ({
  ...jest.requireActual('@/api/activity'),
  reqAdsParams: jest.fn(),
  reqActivityList: jest.fn(),
}));
// Each load of these tests is a launch of its own.
jest.mock('@/store/recent', () => ({ withRecent: (ask: object) => ({ ask, recent: ask }) }));
const { reqAdsParams, reqActivityList } = jest.requireMock('@/api/activity');

const answer = (data: unknown) => async () => ({ code: 200, msg: '', data });
const featured = { activityId: 7, recommend: { name: '节能赛', desc: '百日节能' } };

/**
 * Without activities the list request resolves to undefined, so the picture stands alone. The last
 * line needs reset to have been called, and throws otherwise.
 */
async function openedBy(startPicture: object | null, activities: object[] | undefined = undefined) {
  reqAdsParams.mockImplementation(answer({ startPicture }));
  reqActivityList.mockImplementation(activities ? answer(activities) : async () => undefined);
  const reset = jest.fn();
  await loadHome({ reset });
  return reset.mock.calls[0][0].routes[0];
}

// Real timers come back first because a test below switches to fake ones. A token left in storage
// would make the next launch a signed-in one, and the activity model would still hold the previous
// answers.
beforeEach(async () => {
  jest.useRealTimers();
  await DataStorage.clear();
  activityModel.changeActivitys({ adsParams: undefined, activitys: [] });
});

it('opens Home when there is no start picture', async () => {
  expect(await openedBy(null)).toEqual({ name: 'Home' });
  expect(loginTipModel.getState().isLogin).toBe(0);
});

it.each([
  {
    name: 'screens to open, with the activity it belongs to',
    picture: { imageUrl: 'a.png', buttonType: 2, detailUrl: 'CheckIn,MineCredits', time: 3 },
    activities: [{ activityId: 1 }, featured],
    data: {
      activityId: 7,
      recommend: {
        name: '节能赛',
        desc: '百日节能',
        image: 'a.png',
        buttonType: 2,
        routes: ['CheckIn', 'MineCredits'],
        time: 3,
      },
    },
  },
  {
    name: 'a web page, whose address may hold a comma, and its own time',
    picture: { imageUrl: 'a.png', buttonType: 1, detailUrl: 'http://x/a,b' },
    data: { recommend: { image: 'a.png', buttonType: 1, routes: 'http://x/a,b', time: 5 } },
  },
])('hands the start picture $name', async ({ picture, activities, data }) => {
  expect(await openedBy(picture, activities)).toEqual({ name: 'Ads', params: { data } });
});

// Only the name is compared, since this route to Home still carries the data as params.
it('goes straight to Home for a start picture without an address', async () => {
  expect((await openedBy({ buttonType: 1, detailUrl: 'http://x' })).name).toBe('Home');
});

// The request never settles, so only the time limit can end the wait. Nothing may be reset at 1999
// ms, yet isLogin must already be 2, as it is set before the wait begins; one more millisecond
// opens Home.
it('opens Home 2 s after the start when the cloud stays silent, the signed-in user being known', async () => {
  await DataStorage.save(Access.Token, 'token');
  jest.useFakeTimers();
  reqAdsParams.mockImplementation(() => new Promise(() => {}));
  const reset = jest.fn();
  void loadHome({ reset });
  await jest.advanceTimersByTimeAsync(1999);
  expect(reset).not.toHaveBeenCalled();
  expect(loginTipModel.getState().isLogin).toBe(2);
  await jest.advanceTimersByTimeAsync(1);
  expect(reset).toHaveBeenCalledWith({ index: 0, routes: [{ name: 'Home' }] });
});

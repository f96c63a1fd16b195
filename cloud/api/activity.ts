import type { ActivityRecord, AdsParams } from '@/api/activity';
import { pageAddress, pictureAddress } from '../addresses';
import type { CloudPart } from '../context';
import { ok } from '../reply';

const activity: CloudPart = (app, cloud) => {
  app.get('/app/app-foundation/v1.0/brand/start', async (request) => {
    const ads: AdsParams = {
      startPicture: {
        imageUrl: pictureAddress(request, 'start/start_picture.webp'),
        buttonType: 2,
        detailUrl: 'Home,ActivityCenter',
        time: 5,
      },
      popupPicture: {
        name: '如何添加车辆？',
        title: '三步绑定您的车辆',
        imageUrl: pictureAddress(request, 'start/popup_picture.webp'),
        detailUrl: pageAddress(request, 'app-image/join_business_v3.html'),
      },
    };
    return ok(ads);
  });

  app.get('/app/points-mall/v1.0/points/activity', async (request) => {
    cloud.requireAccount(request);
    const year = new Date().getFullYear();
    const activities: ActivityRecord[] = [
      {
        activityId: 1,
        activityName: '里程达人赛',
        activityTitle: '跑得稳，跑得远',
        activityTime: `${year}.01.01-${year}.12.31`,
        place: '全国',
        userNums: 1286,
        image: pictureAddress(request, 'activity/mileage.webp'),
        entryImage: pictureAddress(request, 'activity/activity_entry.png'),
        status: 2,
        type: 1,
        instalments: [
          { id: 11, title: '上半年赛', time: `${year}.01.01-${year}.06.30`, status: 3, sort: 1 },
          { id: 12, title: '下半年赛', time: `${year}.07.01-${year}.12.31`, status: 2, sort: 2 },
        ],
        recommend: { name: '里程达人赛', desc: '日均里程前十名有礼' },
        briefingUrl: pageAddress(request, 'app-image/activity/mileage.html'),
        ruleContent: '<p>按日均里程排名，单日超过 900 公里的记录不计入。</p>',
      },
    ];
    return ok(activities);
  });
};
export default activity;

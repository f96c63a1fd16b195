import { isJoinFiling, pauseMsg } from './joinRequests';

test.each([
  ['李晓明申请加入【海川物流】企业', '李晓明', '海川物流'],
  ['李晓明申请加入企业', '李晓明', ''],
  ['申请加入【海川物流】企业', '', '海川物流'],
  ['申请加入申请加入【甲】', '申请加入', '甲'],
  ['李晓明\n申请加入【】【海\n川】【乙】', '', '乙'],
  ['甲申请加入【【乙】】', '甲', '【乙'],
  [undefined, '', ''],
])('who asks to join what in "%s"', (text, name, company) => {
  expect(pauseMsg(text)).toEqual({ name, company });
});

test.each([
  [{ content: '审核', appJoinVo: {} }, true],
  [{ content: '某企业有人申请加入', appJoinVo: null }, true],
  [{ content: '李晓明申请加入' }, false],
  [{}, false],
  [undefined, false],
])('%j as a join request: %s', (message, is) => expect(isJoinFiling(message)).toBe(is));

/*
 * Feeds HtmlView either a sample article or an empty text, chosen by two buttons.
 */
import { useState } from 'react';
import { HtmlView } from '@/components/web/HtmlView';
import { publicBaseObsPath, publicImagePath } from '@/core/config';
import { ButtonRow } from './ButtonRow';

/**
 * Mixes inline and block pictures, a link and a script. If that script ever ran, it would replace
 * the whole text with 外来脚本, which is plain to see.
 */
const article = `
<h3>里程达人赛</h3>
<p>日均里程前十名有礼。<img src="${publicImagePath}empty/normal.png" width="40">
规则见<a href="${publicBaseObsPath}/app-image/activity/mileage.html">活动页面</a>。</p>
<img src="${publicImagePath}bg_car.png" style="width: 200px">
<p>报名截止后，排名每天更新一次。</p>
<img src="${publicImagePath}never.png">
<p>最后一行。</p>
<script>document.body.textContent = '外来脚本';</script>`;

export function ArticleSample() {
  // Undefined until a button is pressed, which is distinct from the empty text that 无内容 sets.
  const [text, setText] = useState<string>();
  return (
    <>
      <ButtonRow actions={{ 有内容: () => setText(article), 无内容: () => setText('') }} />
      <HtmlView html={text} emptyText="暂无活动说明" />
    </>
  );
}

/*
 * Builds a whole HTML page as one string: the app in a 375 by 812 iframe, with sample sign-ins and
 * the last verification code beside it. Its script shrinks the iframe when the window is lower
 * than 856 px, shows the text message that was newest when the page was built, and then listens on
 * `/sim/phone/events`, where only events of the kind `sms` change the line. A closed socket is
 * opened again after three seconds. The socket repeats no earlier messages, so a code sent during
 * such a gap appears only when the page is loaded again.
 */
import type { Account } from '../context';
import { roleOf, type Role } from '../company';
import { samplePassword } from '../company/people';
import type { TextMessage } from '../texts';

/**
 * What stands beside each phone number in the list; `roleOf` picks the key, so an account that it
 * calls `captain` is shown as 车队长. As a `Record` over `Role` it has to be complete: a role added
 * there does not compile until it has a label here. The labels are for reading only, and nothing
 * on the page decides by them.
 */
const roleNames: Record<Role, string> = {
  administrator: '管理员',
  captain: '车队长',
  driver: '司机',
  owner: '个人车主',
  keyHolder: '共享钥匙',
  visitor: '游客',
};

/** The app at a phone's size: an iframe has its own window measures, which the app is laid out by. */
export const framePage = (
  appAddress: string,
  accounts: Account[],
  newest: TextMessage | undefined,
) => `<!doctype html>
<html lang="zh-CN">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>栎澄汽车</title>
    <link rel="icon" href="data:," />
    <style>
      body {
        margin: 0;
        min-height: 100vh;
        display: flex;
        align-items: center;
        justify-content: center;
        gap: 36px;
        background: #e6ebee;
        color: #05161f;
        font: 13px/1.7 system-ui, 'PingFang SC', 'Microsoft YaHei', 'Noto Sans CJK SC', sans-serif;
      }
      #phone { flex: none; }
      iframe {
        display: block;
        width: 375px;
        height: 812px;
        border: 0;
        border-radius: 30px;
        background: #10202a;
        box-shadow: 0 0 0 9px #10202a, 0 22px 50px 6px rgba(5, 22, 31, 0.22);
        transform-origin: 0 0;
      }
      aside { width: 172px; }
      dl { margin: 0; display: grid; grid-template-columns: auto 1fr; column-gap: 12px; }
      dd { margin: 0; }
      b { color: #05161f; }
      dt, b { font-variant-numeric: tabular-nums; font-weight: 500; }
      p { margin: 4px 0 0; }
      #text { margin-top: 20px; min-height: 88px; }
      .quiet { color: #5c6c76; }
    </style>
  </head>
  <body>
    <div id="phone">
      <iframe src="${appAddress}" title="栎澄汽车" allow="camera; microphone; geolocation; autoplay; clipboard-write"></iframe>
    </div>
    <aside>
      <dl>
        ${accounts.map((account) => `<dt>${account.phone}</dt><dd class="quiet">${roleNames[roleOf(account)]}</dd>`).join('\n        ')}
      </dl>
      <p class="quiet">密码 <b>${samplePassword}</b></p>
      <p id="text" class="quiet" role="status"></p>
    </aside>
    <script>
      const phone = document.getElementById('phone');
      const frame = phone.firstElementChild;
      function fit() {
        const scale = Math.min(1, (innerHeight - 44) / 812);
        frame.style.transform = 'scale(' + scale + ')';
        phone.style.width = 375 * scale + 'px';
        phone.style.height = 812 * scale + 'px';
      }
      addEventListener('resize', fit);
      fit();

      const line = document.getElementById('text');
      function show(message) {
        const code = document.createElement('b');
        code.textContent = message ? message.code : '';
        line.replaceChildren(message ? '短信验证码 ' : '短信验证码会显示在这里', code);
        if (message) line.append('，发给 ' + message.phone);
      }
      show(${JSON.stringify(newest ?? null)});
      (function listen() {
        const events = new WebSocket(location.origin.replace('http', 'ws') + '/sim/phone/events');
        events.onmessage = ({ data }) => {
          const event = JSON.parse(data);
          if (event.kind === 'sms') show(event);
        };
        events.onclose = () => setTimeout(listen, 3000);
      })();
    </script>
  </body>
</html>
`;

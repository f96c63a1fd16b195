interface Message {
  content?: string | null;
  /** Comes with a join request; `status` 1: approved, 2: turned down. */
  appJoinVo?: object | null;
}

/** Whether somebody asks with this message to join the user's enterprise. */
export const isJoinFiling = (message?: Message | null) =>
  !!message?.appJoinVo || ['申请加入', '企业'].every((word) => message?.content?.includes(word));

/** Who asks to join which company, as far as the text says it. */
export function pauseMsg(text?: string | null) {
  const name = /^(.+?)申请加入/.exec(text ?? '')?.[1] ?? '';
  const company = /【([^】\n\r\u2028\u2029]+)】/.exec(text ?? '')?.[1] ?? '';
  return { name, company };
}

/** A mobile number, without blanks around it. */
export const phoneReg = /^1[3-9]\d{9}$/;

const PHONE_LENGTH = 11;

/** A number put in by the phone or the clipboard may come with its country code, blanks and hyphens. */
export const typedPhone = (text: string) =>
  text.length <= PHONE_LENGTH
    ? text
    : text
        .replace(/[\s-]/g, '')
        .replace(/^(?:(?:\+|00)86|86(?=\d{11}))/, '')
        .slice(0, PHONE_LENGTH);

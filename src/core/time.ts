/** The whole part of a number, from 10 down with a zero before it. */
export const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0');

/** "YYYY-MM-DD" in local time. */
function getLocalDateString(date = new Date()) {
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** "YYYY-MM-DD HH:mm:ss" in local time. */
export function getLocalTimeString(date = new Date()) {
  return `${getLocalDateString(date)} ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}:${twoDigits(date.getSeconds())}`;
}

/** The moment of such a text. Not every phone's engine reads a date and a time with a blank between them. */
export const dateOf = (time: string) => new Date(time.trim().replace(/^(\d{4}-\d\d-\d\d) /, '$1T'));

/** Whether a moment is less than so long ago. One that lies ahead isn't: the phone's clock has been set back since. */
export function isYounger(moment: number, ms: number) {
  const age = Date.now() - moment;
  return age >= 0 && age < ms;
}

export const getLogTimeString = () => `[${getLocalTimeString()}]`;

/** The local wall time written as if it were UTC: what the records of the key models carry. */
export function getLocalISOString() {
  const now = new Date();
  return new Date(now.getTime() - now.getTimezoneOffset() * 60000).toISOString();
}

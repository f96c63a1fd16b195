const two = (value: number) => String(value).padStart(2, '0');

/** "YYYY-MM-DD" in local time. */
export function getLocalDateString(date = new Date()) {
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
}

/** "YYYY-MM-DD HH:mm:ss" in local time. */
export function getLocalTimeString(date = new Date()) {
  return `${getLocalDateString(date)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`;
}

export const getLogTimeString = () => `[${getLocalTimeString()}]`;

/** The local wall time written as if it were UTC: what the records of the key models carry. */
export function getLocalISOString() {
  const now = new Date();
  return new Date(now.getTime() - now.getTimezoneOffset() * 60000).toISOString();
}

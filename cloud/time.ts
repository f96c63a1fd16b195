const two = (number: number) => String(number).padStart(2, '0');

/** "YYYY-MM-DD", in local time as every text that the cloud sends. */
export function textDate(time: number) {
  const date = new Date(time);
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
}

/** "YYYY-MM-DD HH:mm:ss" */
export function textTime(time: number) {
  const date = new Date(time);
  return `${textDate(time)} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`;
}

/** Calls, text messages and mails: what a web page may hand to another app, and only for a user who has just pressed. */
export const startsOtherApp = (address: string) => /^(tel|sms|mailto):/i.test(address);

/**
 * What the phone's file downloads take: on Android a blank or a bracket in an address ends them. What is encoded already
 * stays as it is.
 */
export const encodedAddress = (address: string) => encodeURI(address).replace(/%25(?=[\da-f]{2})/gi, '%');

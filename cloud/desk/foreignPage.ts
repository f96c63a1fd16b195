import type { FastifyRequest } from 'fastify';

/** "localhost" and its number are one machine, and so is one that is reached through a secure proxy. */
const place = (address: string) =>
  address.replace(/^https?:\/\//, '').replace(/^localhost(?=:|$)/, '127.0.0.1');

/** Whether a page of somebody else's sends this: browsers say where a page is from, scripts say nothing. */
export const isFromForeignPage = ({ headers: { origin, host = '' } }: FastifyRequest, appAddress: string) =>
  !!origin && ![host, appAddress].some((own) => place(own) === place(origin));

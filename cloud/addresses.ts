import type { FastifyRequest } from 'fastify';

/** Where the app, on whichever device, reaches this cloud. */
const own = ({ protocol, host }: FastifyRequest) => `${protocol}://${host}`;

export const pictureAddress = (request: FastifyRequest, name: string) =>
  `${own(request)}/pictures/app-image/${name}`;

export const pageAddress = (request: FastifyRequest, name: string) => `${own(request)}/static/${name}`;

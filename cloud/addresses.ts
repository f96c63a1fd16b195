import type { FastifyRequest } from 'fastify';

/** Where the app, on whichever device, reaches this cloud. */
export const address = ({ protocol, host }: FastifyRequest, name: string) => `${protocol}://${host}/${name}`;

export const pictureAddress = (request: FastifyRequest, name: string) =>
  address(request, `pictures/app-image/${name}`);

export const pageAddress = (request: FastifyRequest, name: string) => address(request, `static/${name}`);

/** The page that turns a truck by finger; the kinds are those of its `trucks.js`. */
export const truckAddress = (request: FastifyRequest, kind: string) =>
  pageAddress(request, `app-image/3d/truck.html?kind=${kind}`);

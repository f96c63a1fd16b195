import { createEvent } from './event';

/** A vehicle was bound or unbound, or its number or department has changed: lists of vehicles load again. */
export const vehicleListSizeChange = createEvent();

/** Another vehicle is the current one: the list of digital keys loads again. */
export const needReloadDigitalCarList = createEvent();

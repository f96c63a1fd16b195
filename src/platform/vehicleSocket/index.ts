/** Opens the vehicle's line to the cloud; the sub-protocols say who calls. */
export const openVehicleSocket = (address: string, protocols: string[]) => new WebSocket(address, protocols);

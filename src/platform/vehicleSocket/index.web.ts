/** A browser takes only plain words, each once and none of them empty; the cloud reads both forms. */
export const openVehicleSocket = (address: string, protocols: string[]) =>
  new WebSocket(
    address,
    protocols.map((protocol, index) => encodeURIComponent(protocol) || `none-${index}`),
  );

import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import type { Network } from './types';

// Whether there is a connection is enough; the test of its reach would ask a server that many networks block.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** A phone that can't tell yet counts as online: the request itself will show. */
const onlineOf = ({ isConnected }: NetInfoState) => isConnected !== false;

export const network: Network = {
  isOnline: async () => onlineOf(await NetInfo.fetch()),
  onChange(listener) {
    let known: boolean | undefined;
    return NetInfo.addEventListener((state) => {
      const online = onlineOf(state);
      // The first report is the state at this moment, no change.
      if (known !== undefined && online !== known) listener(online);
      known = online;
    });
  },
};

import {addNetworkStateListener, getNetworkStateAsync, type NetworkState} from 'expo-network'

export interface Network {
  /** "wifi", "ethernet", "cellular" …, or nothing where the phone doesn't tell. */
  type?: string
  isConnected?: boolean
  /** Whether it costs by what goes over it; nothing where the phone doesn't tell. */
  isExpensive?: boolean
}

const read = ({type, isConnected}: NetworkState): Network => ({
  type: type?.toLowerCase(),
  isConnected,
})

/** The state of the network. Fails where the phone doesn't tell. */
export const readNetwork = async (): Promise<Network> => read(await getNetworkStateAsync())

export const onNetworkChange = (listener: (network: Network) => void): {remove(): void} =>
  addNetworkStateListener(state => listener(read(state)))

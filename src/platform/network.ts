import {requireOptionalNativeModule} from 'expo'

export interface Network {
  /** "wifi", "ethernet", "cellular" …, or nothing where the phone doesn't tell. */
  type?: string
  isConnected?: boolean
  /** Whether it costs by what goes over it; nothing where the phone doesn't tell. */
  isExpensive?: boolean
}

interface Told {
  type?: string
  isConnected?: boolean
}

interface Native {
  getNetworkStateAsync(): Promise<Told>
  addListener(event: 'onNetworkStateChanged', listener: (state: Told) => void): {remove(): void}
}

const native = () => requireOptionalNativeModule<Native>('ExpoNetwork')

const read = ({type, isConnected}: Told): Network => ({type: type?.toLowerCase(), isConnected})

/** It fails where the phone doesn't tell. */
export async function readNetwork(): Promise<Network> {
  const network = native()
  if (!network) throw new Error('The network can’t be read')
  return read(await network.getNetworkStateAsync())
}

export function onNetworkChange(listener: (network: Network) => void): {remove(): void} {
  const told = native()?.addListener('onNetworkStateChanged', state => listener(read(state)))
  return {remove: () => told?.remove()}
}

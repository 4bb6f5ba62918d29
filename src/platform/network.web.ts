import type {Network} from './network'
import {preview} from './preview'

const read = (type: string): Network => ({type, isConnected: type !== 'none'})

export const readNetwork = async (): Promise<Network> => read(preview.network.get())

export const onNetworkChange = (listener: (network: Network) => void): {remove(): void} => ({
  remove: preview.network.subscribe(type => listener(read(type))),
})

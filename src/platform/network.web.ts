/*
 * Keeps the kind of network in the preview's store, which reads and listeners share. The browser's
 * own events write to that store, so they reach the listeners too.
 */
import type {Network} from './network'
import {preview} from './preview'

const read = (type: string): Network => ({type, isConnected: type !== 'none'})

export const readNetwork = async (): Promise<Network> => read(preview.network.get())

export const onNetworkChange = (listener: (network: Network) => void): {remove(): void} => ({
  remove: preview.network.subscribe(type => listener(read(type))),
})

// The browser knows, too, when the machine goes off the network.
if (typeof window !== 'undefined') {
  window.addEventListener('offline', () => preview.network.set('none'))
  window.addEventListener('online', () => preview.network.set('wifi'))
  // The events tell only of changes, so a page that starts offline is set here.
  if (!navigator.onLine) preview.network.set('none')
}

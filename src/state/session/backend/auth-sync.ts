import {useEffect} from 'react'
import {createBackoff} from '@/base/backoff'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {MirvakDebug} from '@/logger/debug'
import {onAppStateChange} from '@/platform/app-state'
import {type Network, onNetworkChange, readNetwork} from '@/platform/network'
import {listenNetworkConfirmed} from '@/state/shell/navigation/events'
import {useSession} from '../index'

/** Keeps the own backend's client and socket on the account that is signed in. */
export function useMirvakAuthSync() {
  const {currentAccount} = useSession()
  const did = currentAccount?.did
  useEffect(() => {
    syncAuth(did)
    return did ? keepConnected(did) : undefined
  }, [did])
}

let lastSynced: string | undefined

function syncAuth(did: string | undefined) {
  const client = getMirvakApiClient()
  const socket = getMirvakWebSocketClient()
  const previous = lastSynced
  lastSynced = did
  if (client.getCurrentDid() !== did) {
    client.clearAuth()
    socket.forgetAccount()
  }
  if (!did) {
    trace('Auth cleared — no session')
    return
  }
  if (previous && previous !== did) {
    trace('Account switch detected — auth cleared', {
      prev: previous.slice(0, 20),
      next: did.slice(0, 20),
    })
  }
  client.setDid(did)
  trace('Auth synced (DID only, token comes from /register)', {did: did.slice(0, 30)})
  socket.connect(did, client.getJwtToken())
}

/**
 * Hands every new token on, whoever obtained it, and opens the connection again where it was given up:
 * after an expired token, many failed attempts, or when the server closed it.
 */
function keepConnected(did: string): () => void {
  const client = getMirvakApiClient()
  const socket = getMirvakWebSocketClient()
  // A server that takes each connection and closes it again is not called without a pause.
  const retry = createBackoff(1000, 30_000)
  const reconnect = () => {
    if (socket.connectionState !== 'error') return
    retry.run(() => {
      const token = client.getJwtToken()
      if (socket.connectionState === 'error' && token) socket.connect(did, token)
    })
  }
  const appState = onAppStateChange(state => {
    if (state === 'active') reconnect()
  })
  let network: string | undefined
  const networks = onNetworkChange(({type, isConnected}) => {
    const before = network
    network = type
    // The old connection says nothing of its end: who waits for its next sign waits for 45 seconds.
    if (isConnected && before && type !== before) socket.reopen()
  })
  // Only changes are told, so what it began with is asked for.
  const begin = ({type}: Network) => {
    network ??= type
  }
  readNetwork().then(begin, () => {})
  const stops = [
    () => appState.remove(),
    () => networks.remove(),
    client.jwtToken.subscribe(token => {
      if (!token) return
      if (!socket.isConnected()) socket.connect(did)
      socket.updateToken(token)
    }),
    listenNetworkConfirmed(reconnect),
    socket.onStateChange(state => {
      // A deploy closes it, and nothing else would bring an open chat back.
      if (state === 'error') reconnect()
    }),
    retry.stop,
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

function trace(action: string, data?: Record<string, unknown>) {
  MirvakDebug.log('HTTP', action, data)
}

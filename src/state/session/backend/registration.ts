import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {createBackoff} from '@/base/backoff'
import {firstScreen} from '@/base/first-screen'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import type {Registration} from '@/lib/api/mirvak/users'
import {kindOf} from '@/lib/errors/kinds'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {isMicrophoneTaken} from '@/state/microphone'
import {listenNetworkConfirmed} from '@/state/shell/navigation/events'
import type {ZizaRidEdedo} from '../agent/agent'
import {resumeBehind} from '../agent/create'
import {useAgent} from '../index'
import {isJwtExpired, isSignupQueued} from '../jwt'
import {isRegisteredAhead, registerAccount} from './register'
import {signInToTell} from './sign-in-marks'

export function useRegisterMirvakUserMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (input: Registration) => registerAccount(queryClient, input),
  })
}

/** Keeps the current account registered with the own backend, which gives out its token for that. */
export function useMirvakUserRegistration() {
  const queryClient = useQueryClient()
  const agent = useAgent()
  useEffect(
    () => (agent.did ? keepRegistered(queryClient, agent) : undefined),
    [queryClient, agent],
  )
}

const FIVE_MINUTES = 300_000

function keepRegistered(queryClient: QueryClient, agent: ZizaRidEdedo): () => void {
  const client = getMirvakApiClient()
  const socket = getMirvakWebSocketClient()
  const retry = createBackoff()
  /** The socket and refused requests can ask for a new token each time that they get one. */
  const socketAsks = createBackoff()
  // A path that refuses every token must not keep the others without one.
  const requestsAsk = createBackoff(1000, 30_000)
  let hasFailed = false
  let renewal: Promise<void> | undefined

  const tell = async () => {
    if (!agent.session) return
    const {did, handle, accessJwt} = agent.session
    await registerAccount(queryClient, {did, handle, accessJwt, ...signInToTell(did)})
  }
  const register = async () => {
    // One that was sent ahead costs the first screen nothing more, and brings what it asks for.
    if (!isRegisteredAhead()) await firstScreen()
    if (agent.session && isJwtExpired(agent.session.accessJwt)) await agent.refreshSession()
    const told = agent.session?.accessJwt
    try {
      await tell()
    } catch (error) {
      // A phone whose clock is slow takes a token for good that has ended.
      if (kindOf(error) !== 'signed-out') throw error
      if (agent.session?.accessJwt === told) await agent.refreshSession()
      await tell()
    }
  }
  const attempt = async () => {
    hasFailed = false
    try {
      await register()
      retry.reset()
    } catch {
      hasFailed = true
    }
  }
  const renew = () => {
    if (renewal) return renewal
    if (!requestsAsk.isReady()) return Promise.reject(new Error('Renewed a moment ago'))
    renewal = register().finally(() => {
      renewal = undefined
    })
    return renewal
  }
  const needsToken = () => {
    const token = client.getCurrentDid() === agent.did && client.getJwtToken()
    return !token || isJwtExpired(token)
  }

  /** In a pocket only a call needs one. Otherwise the socket gets it when the app is in front again. */
  let wasAsked = false
  const ask = () => {
    if (getCurrentState() === 'background' && !isMicrophoneTaken()) wasAsked = true
    else socketAsks.run(attempt)
  }

  client.setTokenRefreshHandler(renew)
  /** Each renewal spends the kept token. The first one was that of the sign-in, or of the start. */
  const sessionAsks = createBackoff(FIVE_MINUTES, FIVE_MINUTES)
  sessionAsks.isReady()
  /** A password that was changed or removed elsewhere ends the session here, and not hours later. */
  const renewSession = () => {
    if (!agent.session || isSignupQueued(agent.session.accessJwt)) return
    if (sessionAsks.isReady()) void resumeBehind(agent)
  }
  const appState = onAppStateChange(state => {
    if (state !== 'active') return
    renewSession()
    if (!(wasAsked || needsToken())) return
    wasAsked = false
    attempt()
  })
  const stops = [
    () => appState.remove(),
    socketAsks.stop,
    socket.on('token_refresh_needed', ask),
    socket.on('token_expired', ask),
    listenNetworkConfirmed(() => {
      if (hasFailed && retry.isReady()) attempt()
    }),
  ]
  if (needsToken() || signInToTell(agent.assertDid)) attempt()
  return () => {
    for (const stop of stops) stop()
  }
}

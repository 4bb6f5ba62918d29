/*
 * Gives the tree below it the calls of the signed-in account through CallContext. For each account
 * an effect builds a CallEngine on the shared socket, copies the engine's store into React state
 * and closes the engine when the account goes. The context value joins that state with the
 * engine's actions.
 */
import {useLingui} from '@lingui/react/macro'
import {type PropsWithChildren, useContext, useEffect, useState} from 'react'
import * as Toast from '@/components/Toast'
import {IS_GAMES_APP} from '@/env'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {onAppStateChange} from '@/platform/app-state'
import {type Call, CallContext} from '@/state/calls/context'
import {CallEngine} from '@/state/calls/engine'
import {type CallState, IDLE} from '@/state/calls/types'
import {useSession} from '@/state/session'

/** The games edition has no calls. */
export const CallProvider = ({children}: PropsWithChildren) =>
  IS_GAMES_APP ? children : <MirvakCallProvider>{children}</MirvakCallProvider>

export function MirvakCallProvider({children}: PropsWithChildren) {
  const {currentAccount} = useSession()
  // The did is also the key below: a change of account mounts AccountCalls afresh, with an idle
  // state and its own engine.
  const did = currentAccount?.did
  // Another account has other calls.
  return did ? (
    <AccountCalls key={did} did={did}>
      {children}
    </AccountCalls>
  ) : (
    children
  )
}

function AccountCalls({did, children}: PropsWithChildren<{did: string}>) {
  const {t} = useLingui()
  // What the context holds outside this provider; it stands in until the effect has made an
  // engine.
  const none = useContext(CallContext)
  const [engine, setEngine] = useState<CallEngine>()
  const [state, setState] = useState<CallState>(IDLE)
  useEffect(() => {
    const socket = getMirvakWebSocketClient()
    // The socket is shared, so it is connected only if nobody has done so yet.
    if (!socket.isConnected()) socket.connect(did, getMirvakApiClient().getJwtToken())
    const texts = {
      microphone: t`Allow the microphone in your phone’s settings to call.`,
      camera: t`Allow the camera in your phone’s settings for a video call.`,
      'camera-start': t`The camera could not be started.`,
      call: t`The call did not work. Please try again.`,
    }
    const made = new CallEngine({
      ...{did, socket},
      onTrouble: what => Toast.show(texts[what], {type: 'error'}),
    })
    setEngine(made)
    const stop = made.store.subscribe(setState)
    // Coming back to the front lets the engine catch up on what it may have missed in the
    // background.
    const front = onAppStateChange(now => now === 'active' && void made.catchUp())
    // The subscription ends before the engine closes, so closing it sends no more state to a
    // component that is going away.
    return () => {
      stop()
      front.remove()
      made.close()
    }
  }, [did, t])
  const call: Call = engine
    ? {
        ...state,
        // The arrows drop the promise, as callers of the context do not wait for it. Actions
        // without one are handed over as they are.
        initiateCall: request => void engine.initiateCall(request),
        acceptCall: () => void engine.acceptCall(),
        declineCall: engine.declineCall,
        hangUp: engine.hangUp,
        toggleMute: engine.toggleMute,
        toggleVideo: () => void engine.toggleVideo(),
        dismissEnded: engine.dismissEnded,
      }
    : none
  return <CallContext.Provider value={call}>{children}</CallContext.Provider>
}

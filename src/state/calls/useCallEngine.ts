/*
 * Ties one call engine to the signed-in account and gives its state and actions to React. The
 * effect builds the engine, subscribes to its store and connects it with the system's call screen,
 * account changes, the app's state and the socket. A change of did closes that engine before
 * another is made. Until an engine is there, callers get the value of the surrounding context.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useContext, useEffect, useEffectEvent, useState} from 'react'
import {askBeforeChange, registerAccountReset} from '@/base/account-scope'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {onAppStateChange} from '@/platform/app-state'
import {useSession} from '@/state/session'
import {showNotice} from '@/state/shell/notices'
import {type Call, CallContext} from './context'
import {CallEngine, type CallTrouble} from './engine'
import {followCallScreen} from './follow-system'
import {type CallState, IDLE} from './types'

/** The calls of whoever is signed in. */
export function useCallEngine(onTrouble: (what: CallTrouble) => void): Call {
  const did = useSession().currentAccount?.did
  const none = useContext(CallContext)
  const [engine, setEngine] = useState<CallEngine>()
  const [state, setState] = useState<CallState>(IDLE)
  // Calls the latest onTrouble without being a dependency. Were onTrouble one, a callback made
  // anew at each render would close the engine and build another in the middle of a call.
  const tell = useEffectEvent(onTrouble)
  useEffect(() => {
    if (!did) return
    const socket = getMirvakWebSocketClient()
    if (!socket.isConnected()) socket.connect(did, getMirvakApiClient().getJwtToken())
    const made = new CallEngine({did, socket, onTrouble: what => tell(what)})
    setEngine(made)
    // The ringing may have been what had the app opened.
    void made.catchUp()
    const stops = [
      made.store.subscribe(setState),
      followCallScreen(made),
      askBeforeChange(() => mayHangUp(made)),
      // Before the next account's screens are drawn.
      registerAccountReset('call', made.hangUp),
      onAppStateChange(now => now === 'active' && void made.catchUp()).remove,
      // What rang before the line stood was not heard.
      socket.onStateChange(state => state === 'connected' && void made.catchUp()),
    ]
    // The engine is closed while the store is still subscribed, so what close may write there
    // still reaches the state. Clearing the engine then brings back the context's value.
    return () => {
      made.close()
      for (const stop of stops) stop()
      setEngine(undefined)
    }
  }, [did])
  if (!engine) return none
  return {
    ...state,
    initiateCall: request => void engine.initiateCall(request),
    acceptCall: () => void engine.acceptCall(),
    declineCall: engine.declineCall,
    hangUp: engine.hangUp,
    toggleMute: engine.toggleMute,
    toggleVideo: () => void engine.toggleVideo(),
    toggleSpeaker: engine.toggleSpeaker,
    dismissEnded: engine.dismissEnded,
  }
}

/** A call belongs to its account, and ends with it. */
async function mayHangUp({store, hangUp}: CallEngine) {
  // With no call going on, the account may change without a question.
  if (['idle', 'ended'].includes(store.get().callState)) return true
  const answer = await showNotice({
    title: i18n._(msg`You are on a call`),
    body: i18n._(msg`It ends when you leave this account.`),
    actions: [
      {key: 'end', label: i18n._(msg`Hang up`), tone: 'strong'},
      {key: 'stay', label: i18n._(msg`Stay on the call`)},
    ],
  })
  // Only an explicit 'end' lets the change go ahead; with another answer the call goes on and the
  // account stays.
  if (answer !== 'end') return false
  hangUp()
  return true
}

import {useLingui} from '@lingui/react/macro'
import {type PropsWithChildren, useContext, useEffect, useEffectEvent, useState} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {Portal} from '@/components/Portal/Portal'
import * as Toast from '@/components/Toast'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import {onAppStateChange} from '@/platform/app-state'
import {type Call, CallContext} from '@/state/calls/context'
import {CallEngine, type CallTrouble} from '@/state/calls/engine'
import {followCallScreen} from '@/state/calls/follow-system'
import {type CallState, IDLE} from '@/state/calls/types'
import {useSession} from '@/state/session'
import {CallLayer} from './CallLayer'

/** Calls for whoever is signed in, with their screen over the app. */
export function MirvakCallProvider({children}: PropsWithChildren) {
  const did = useSession().currentAccount?.did
  const none = useContext(CallContext)
  const [engine, setEngine] = useState<CallEngine>()
  const [state, setState] = useState<CallState>(IDLE)
  const tell = useTrouble()
  useEffect(() => {
    if (!did) return
    const socket = getMirvakWebSocketClient()
    if (!socket.isConnected()) socket.connect(did, getMirvakApiClient().getJwtToken())
    const made = new CallEngine({did, socket, onTrouble: what => tell(what)})
    setEngine(made)
    // It may have been the ringing that had the app opened.
    void made.catchUp()
    const stops = [
      made.store.subscribe(setState),
      followCallScreen(made),
      // Before the next account's screens are drawn.
      registerAccountReset('call', made.hangUp),
      onAppStateChange(now => now === 'active' && void made.catchUp()).remove,
      // What rang before the line stood was not heard.
      socket.onStateChange(state => state === 'connected' && void made.catchUp()),
    ]
    return () => {
      made.close()
      for (const stop of stops) stop()
      setEngine(undefined)
    }
  }, [did])
  const call: Call = engine
    ? {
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
    : none
  return (
    <CallContext value={call}>
      {children}
      <Portal>
        <CallContext value={call}>
          <CallLayer />
        </CallContext>
      </Portal>
    </CallContext>
  )
}

function useTrouble() {
  const {t} = useLingui()
  const texts: Record<CallTrouble, string> = {
    microphone: t`Allow the microphone in your phone’s settings to call.`,
    camera: t`Allow the camera in your phone’s settings for a video call.`,
    'camera-start': t`The camera did not start`,
  }
  return useEffectEvent((what: CallTrouble) => Toast.show(texts[what], {type: 'error'}))
}

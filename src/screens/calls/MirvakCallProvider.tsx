/*
 * Runs the call engine once and shares its value with the app and with the call layer drawn over
 * it. Troubles the engine reports are turned into messages here.
 */
import {useLingui} from '@lingui/react/macro'
import type {PropsWithChildren} from 'react'
import {Portal} from '@/components/Portal/Portal'
import * as Toast from '@/components/Toast'
import {tellBlocked} from '@/components/tell-blocked'
import {CallContext} from '@/state/calls/context'
import type {CallTrouble} from '@/state/calls/engine'
import {useCallEngine} from '@/state/calls/useCallEngine'
import {CallLayer} from './CallLayer'

/** Calls for whoever is signed in, with their screen over the app. */
export function MirvakCallProvider({children}: PropsWithChildren) {
  const {t} = useLingui()
  // Typed by CallTrouble, so a new kind of trouble without a text does not compile.
  const texts: Record<CallTrouble, string> = {
    microphone: t`Allow the microphone in your phone’s settings to call.`,
    camera: t`Allow the camera in your phone’s settings for a video call.`,
    'camera-start': t`The camera did not start`,
  }
  const call = useCallEngine(what =>
    what === 'camera-start' ? Toast.show(texts[what], {type: 'error'}) : tellBlocked(texts[what]),
  )
  // The value is given a second time inside the Portal, so CallLayer gets it wherever the Portal
  // draws its children.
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

import type {ReactNode} from 'react'
import {late} from '@/components/late'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'

export interface GateProps {
  screenTitle: string
  /** Why the screen is closed. */
  infoText: string
  /** Stands at the end of the closed screen's bar. */
  rightHeaderSlot?: ReactNode
  children: ReactNode
}

const Gate = late(() => import('./network/AgeGate'), 'AgeGate')

/** A screen that only opens to an age that is known, where the network asks for that. */
export const AgeRestrictedScreen = (props: GateProps) =>
  MIRVAK_AGE_POLICY ? props.children : <Gate {...props} />

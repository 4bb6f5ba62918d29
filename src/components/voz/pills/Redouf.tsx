/*
 * Joins a pill and a sheet: a press on the pill opens the sheet, and picking a seat there closes
 * it and sends the action through `onAct`. Who can be picked is not stored but worked out on each
 * render from the state and its `turn`.
 */
import {useState} from 'react'
import {redoufTargets} from '@/lib/voz/engine/frees'
import type {SigAction, SigState} from '@/lib/voz/engine/types'
import type {SigStage} from '@/lib/voz/stage/types'
import {redoufAction} from '@/state/voz/driver/actions'
import type {VozFace} from '../board/types'
import {RedoufPill} from './RedoufPill'
import {RedoufSheet} from './RedoufSheet'

interface Props {
  stage: SigStage
  state: SigState
  /**
   * Looked up by seat number, so the order must be that of the seats.
   */
  faces: readonly VozFace[]
  onAct: (action: SigAction) => unknown
}

/** Whoever throws may share the next piece that comes free with a partner who has none. */
export function Redouf({stage, state, faces, onAct}: Props) {
  const [isOpen, setOpen] = useState(false)
  const {turn} = state
  // An empty list hides the pill and keeps the sheet shut, whatever `isOpen` says.
  const partners = redoufTargets(state, turn)
  return (
    <>
      <RedoufPill visible={partners.length > 0} stage={stage} onPress={() => setOpen(true)} />
      <RedoufSheet
        open={isOpen && partners.length > 0}
        onClose={() => setOpen(false)}
        candidates={partners.map(seat => ({seat, ...faces[seat]}))}
        onDeclare={seat => {
          setOpen(false)
          onAct(redoufAction(turn, seat))
        }}
      />
    </>
  )
}

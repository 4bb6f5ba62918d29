import {useEffect, useState} from 'react'
import {useReading} from '@/components/kit/reading'
import {lookOf} from '@/lib/voz/stage/lookups'
import type {SigStage} from '@/lib/voz/stage/types'
import {showMicCoach} from '@/lib/voz/table/mic-coach'
import {coachClearOf, RAIL_BTN, RAIL_PAD} from '@/lib/voz/table/rail'
import type {SigOnlineTable} from '@/lib/voz/table/record'
import type {MicState} from './FaceMark'
import {MicCoach} from './Offers'

const SHOWN_MS = 7000
const GAP = 6

/** The tables at which the player knows of it. */
const told = new Set<string>()

interface Props {
  stage: SigStage
  table: SigOnlineTable
  me: string | null
  /** The player's own. */
  mic: MicState | undefined
  isOver: boolean
}

/** Says once at a table that its people can talk, beside the button for it. */
export function MicHint({stage, table, me, mic, isOver}: Props) {
  const {rtl, either} = useReading()
  const {code, seats} = table
  const {h, insets} = stage
  const near = either(insets.left, insets.right)
  const [isDone, setDone] = useState(() => told.has(code))
  const micOn = mic === 'on'
  if (micOn && !isDone) setDone(true)
  const isShown = showMicCoach({
    privateTable: table.private && !!mic,
    ended: false,
    over: isOver,
    micOn,
    everOpened: isDone,
    nudging: false,
    pillNear: !isClear(stage, near, rtl),
  })
  const hears = seats.some(({person, connected}) => connected && person && person.did !== me)
  const isOn = isShown && hears
  useEffect(() => {
    if (!isOn) return
    told.add(code)
    const timer = setTimeout(setDone, SHOWN_MS, true)
    return () => clearTimeout(timer)
  }, [isOn, code])
  if (!isOn) return null
  const top = h - insets.bottom - RAIL_PAD - RAIL_BTN
  return <MicCoach top={top} start={near + GAP} />
}

/** No face of the own side stands there. */
function isClear(stage: SigStage, near: number, rtl: boolean): boolean {
  return stage.seats.every(({x}, seat) => {
    const {size} = lookOf(stage, seat)
    const face = {x: x - size, w: 2 * size}
    return stage.seatSide[seat] === 'far' || coachClearOf(face, near, rtl, stage.w)
  })
}

/*
 * Puts the current line of the course on screen, with rings around the pieces in danger. useCourse
 * picks the line from the match, and decide turns it into words, button labels and a place. The
 * buttons then feed back into the course through next and end. Without a line nothing is drawn.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {useWindowDimensions} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {decide} from '@/lib/voz/coach/coach'
import type {LessonLine} from '@/lib/voz/coach/types'
import type {SigState} from '@/lib/voz/engine/types'
import {S} from '@/lib/voz/look/look'
import {restSpots} from '@/lib/voz/stage/spots'
import type {SigStage} from '@/lib/voz/stage/types'
import type {VozFeed} from '@/state/voz/driver/match'
import {CoachCard} from './CoachCard'
import {CoachRing} from './CoachRing'
import {useCourse} from './useCourse'

interface Props {
  stage: SigStage
  state: SigState
  feed: VozFeed
  isShowing: boolean
  pick: number | null
  names: readonly string[]
  /** Hears of what the coach speaks now. */
  onLine: (kind: LessonLine['kind'] | undefined) => void
  onLeave: () => void
}

/** Teaches the game while it is played: a card that covers nothing that it speaks of. */
export function Coach(props: Props) {
  const {stage, state, feed, isShowing, pick, names, onLine, onLeave} = props
  const {i18n} = useLingui()
  const {rtl} = useReading()
  const {fontScale} = useWindowDimensions()
  const {line, next, end} = useCourse({state, feed, isShowing, pick})
  const kind = line?.kind
  // Stands before the early return, so that the parent also hears undefined when the coach falls
  // silent. onLine should keep its identity, or the effect runs on every render.
  useEffect(() => onLine(kind), [kind, onLine])
  if (!line) return null
  const {words, buttons, place} = decide(line, pick, {
    stage,
    state,
    names,
    isRTL: rtl,
    fontScale,
    thrown: false,
    translate: message => i18n._(message),
  })
  // Matched to the labels by position: the first button of a 'done' line ends the course and the
  // second leaves. decide must give its labels in this order, and no more of them than there are
  // handlers.
  const presses = line.kind === 'done' ? [end, onLeave] : [next]
  const spots = line.kind === 'danger' ? restSpots(stage, state) : undefined
  const ringed = line.kind === 'danger' ? line.pieces : []
  return (
    <>
      {ringed.map(id => (
        <CoachRing key={id} spot={spots?.get(id)} colour={S.ember} />
      ))}
      <CoachCard
        key={words}
        words={words}
        place={place}
        isBare={line.kind === 'done'}
        buttons={buttons.map((label, at) => ({label, onPress: presses[at]}))}
      />
    </>
  )
}

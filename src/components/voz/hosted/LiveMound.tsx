/*
 * Mounts the board of a hosted match inside a live. The match and the viewer's identity become one
 * side's view of the game, and that view's rules and seats shape the stage. The stage then goes
 * both to the board and to the children callback, so whatever is laid over the board can be placed
 * by the same measures.
 */
import type {ReactNode} from 'react'
import {useReading} from '@/components/kit/reading'
import type {SigAction} from '@/lib/voz/engine/types'
import {hostedNames} from '@/lib/voz/hosted/names'
import type {SigStage} from '@/lib/voz/stage/types'
import type {HostedMatch} from '@/state/voz/hosted/wire'
import {MatchBoard} from '../match/MatchBoard'
import {useHostedSide} from '../match/useOwnSide'
import {useLiveStage} from '../stage/useStage'
import type {LiveTable} from './LiveSig'

interface Props extends LiveTable {
  me: string | undefined
  match: HostedMatch
  isReady: boolean
  isAnswering?: boolean
  // biome-ignore lint/suspicious/noConfusingVoidType: as the board takes it
  onAct: (action: SigAction) => boolean | void
  onSettled: () => void
  /** After the match, for whoever can begin the next. */
  onGoOn?: () => void
  again?: string
  /** Over the board. */
  children?: (stage: SigStage) => ReactNode
}

/** The match of a live, on its host's phone and on all others. */
export function LiveMound(props: Props) {
  // A missing me becomes null here, because the board takes a string or null and not undefined.
  const {box, scene, me = null, match, isReady, isAnswering = false, children} = props
  const {onAct, onSettled, onGoOn, again} = props
  // As the board's React key, key gives another match a fresh board with no state left from the
  // last one. Added to salt, it's also the seed.
  const {key, salt, pieces, avatars} = match
  const {rtl} = useReading()
  const own = useHostedSide(match, me)
  const {rules, seats} = own.state
  const stage = useLiveStage(rules.holes, seats, box, scene, 'sand', undefined, rtl)
  // This return stays below the hooks: they must run in the same order whether or not there is a
  // stage yet.
  if (!stage) return null
  return (
    <MatchBoard
      key={key}
      stage={stage}
      own={own}
      avatars={avatars}
      pieces={pieces}
      me={me}
      isReady={isReady}
      isAnswering={isAnswering}
      onAct={onAct}
      onSettled={onSettled}
      onGoOn={onGoOn}
      again={again}
      holdsAudio
      names={hostedNames(match, rtl)}
      seed={key + salt}
    >
      {children?.(stage)}
    </MatchBoard>
  )
}

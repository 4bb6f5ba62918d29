import type {PlayerStatus} from '@/platform/audio-player'

/** How the sound of the current track stands. */
export interface Sounding {
  /** "none": no sound is open. */
  stage: 'none' | 'loading' | 'there' | 'ended'
  /** Nobody has paused it since it was told to play. */
  isWanted: boolean
  /** Where it goes on once it is there. */
  startMs?: number
}

export type SoundEvent =
  /** Another track is wanted, or the same one anew. */
  | {is: 'chosen'; startMs?: number}
  | {is: 'opened'}
  | {is: 'heard'; status: PlayerStatus}
  | {is: 'wanted' | 'paused' | 'gone'}
  | {is: 'moved'; toMs: number}

export const SILENT: Sounding = {stage: 'none', isWanted: false}

export const isThere = ({stage}: Sounding) => stage === 'there' || stage === 'ended'

export const isPlayed = ({isPlaying, hasFinished}: PlayerStatus) => isPlaying && !hasFinished

function heard({stage, isWanted}: Sounding, status: PlayerStatus): Sounding {
  const plays = isPlayed(status)
  const isOver = status.hasFinished || (stage === 'ended' && !plays)
  return {
    stage: isOver ? 'ended' : 'there',
    // Its own pause is one, too: that of the lock screen.
    isWanted: plays || (isWanted && status.isBuffering),
  }
}

/** The rules of the one sound: how it stands after what has happened. */
export function next(now: Sounding, event: SoundEvent): Sounding {
  switch (event.is) {
    case 'chosen':
      return {stage: 'none', isWanted: true, startMs: event.startMs}
    case 'opened':
      return {stage: 'loading', isWanted: now.isWanted}
    case 'heard':
      return heard(now, event.status)
    case 'wanted':
      return {...now, stage: now.stage === 'ended' ? 'there' : now.stage, isWanted: true}
    case 'paused':
      return {...now, isWanted: false}
    case 'gone':
      return {...now, stage: 'none'}
    case 'moved':
      return isThere(now) ? {...now, stage: 'there'} : {...now, startMs: event.toMs}
  }
}

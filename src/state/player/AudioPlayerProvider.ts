import type {ReactNode} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {useStore} from '@/base/store'
import {AUDIO_OWNER_LIBRARY, registerAudioOwner} from '../audio-focus'
import {type AudioPosition, createAudioPlayer} from './player'
import {trackAfter} from './queue'

export {AUDIO_OWNER_LIBRARY}

export const SPEED_OPTIONS = [0.75, 1, 1.25, 1.5, 2] as const

/** The library's one voice. It goes on while the phone is locked, and needs no view for that. */
const {player, time, shownTime} = createAudioPlayer(trackAfter)
registerAudioOwner(AUDIO_OWNER_LIBRARY, player.get().pause)
registerAccountReset('library audio', player.get().close)

export const AudioPlayerProvider = ({children}: {children: ReactNode}) => children

/** For what is only asked at a press: it redraws nothing. */
export const useAudioPlayerStore = () => player

/**
 * The player and its orders, without the time. What is drawn many times takes only the part that it
 * shows: `useAudioPlayer(({track}) => track?.id === slug)`.
 */
export const useAudioPlayer = player.useValue

/** The time for what only asks at a press. */
export const useAudioTimeStore = () => time

/** Changes four times a second while a track plays: take only the part that is shown. */
export function useAudioPosition(): AudioPosition
export function useAudioPosition<S>(select: (time: AudioPosition) => S): S
export function useAudioPosition(select = (now: AudioPosition): unknown => now) {
  return useStore(shownTime, select)
}

/** Whether there is a track, playing or not. */
export const useIsAudioActive = () => player.useValue(({track}) => !!track)

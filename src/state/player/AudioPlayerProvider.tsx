import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {useStore} from '@/base/store'
import {AUDIO_OWNER_LIBRARY, registerAudioOwner} from '../audio-focus'
import {type AudioPlayer, type AudioPosition, createAudioPlayer} from './player'
import {trackAfter} from './queue'

export {AUDIO_OWNER_LIBRARY}

export const SPEED_OPTIONS = [0.75, 1, 1.25, 1.5, 2] as const

/** Stands where there is no provider: it shows silence, and can't be told to play. */
const NOBODY = createAudioPlayer(() => null)
const Player = createContext(NOBODY)
Player.displayName = 'AudioPlayer'

/** The library's one voice. It goes on while the phone is locked, and needs no view for that. */
export function AudioPlayerProvider({children}: {children: ReactNode}) {
  const [own] = useState(() => createAudioPlayer(trackAfter))
  useEffect(() => {
    const {pause, close} = own.player.get()
    const letGo = registerAudioOwner(AUDIO_OWNER_LIBRARY, pause)
    const forget = registerAccountReset('library audio', close)
    return () => {
      close()
      letGo()
      forget()
    }
  }, [own])
  return <Player value={own}>{children}</Player>
}

/** For what is only asked at a press: it redraws nothing. */
export function useAudioPlayerStore() {
  const own = useContext(Player)
  if (own === NOBODY) throw new Error('useAudioPlayer must be used within AudioPlayerProvider')
  return own.player
}

const whole = (value: unknown) => value

/**
 * The player and its orders, without the time. What is drawn many times takes only the part that it
 * shows: `useAudioPlayer(({track}) => track?.id === slug)`.
 */
export function useAudioPlayer(): AudioPlayer
export function useAudioPlayer<S>(select: (player: AudioPlayer) => S): S
export function useAudioPlayer(select: (player: AudioPlayer) => unknown = whole) {
  return useStore(useAudioPlayerStore(), select)
}

/** The time for what only asks at a press. */
export const useAudioTimeStore = () => useContext(Player).time

/** Changes four times a second while a track plays: take only the part that is shown. */
export function useAudioPosition(): AudioPosition
export function useAudioPosition<S>(select: (time: AudioPosition) => S): S
export function useAudioPosition(select: (time: AudioPosition) => unknown = whole) {
  return useStore(useContext(Player).shownTime, select)
}

/** Whether there is a track, playing or not. */
export const useIsAudioActive = () => useStore(useContext(Player).player, ({track}) => !!track)

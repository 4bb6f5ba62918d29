import type {VideoStatus} from './video-player'

interface Events {
  /** In seconds, a few times a second while it plays, and after a jump. */
  timeUpdate: {currentTime: number}
  playingChange: {isPlaying: boolean}
  mutedChange: undefined
  statusChange: {status: VideoStatus}
  playToEnd: undefined
}

type Listener<Name extends keyof Events> = (event: Events[Name]) => void

export interface VideoEvents {
  addListener<Name extends keyof Events>(name: Name, listener: Listener<Name>): {remove(): void}
  tell<Name extends keyof Events>(name: Name, event: Events[Name]): void
}

/** What a player tells those who listen. */
export function createVideoEvents(): VideoEvents {
  const listeners: {[Name in keyof Events]: Set<Listener<Name>>} = {
    timeUpdate: new Set(),
    playingChange: new Set(),
    mutedChange: new Set(),
    statusChange: new Set(),
    playToEnd: new Set(),
  }
  return {
    addListener(name, listener) {
      listeners[name].add(listener)
      return {remove: () => void listeners[name].delete(listener)}
    },
    tell(name, event) {
      for (const listener of [...listeners[name]]) listener(event)
    },
  }
}

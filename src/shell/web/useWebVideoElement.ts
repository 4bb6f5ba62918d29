/*
 * Mirrors a video element's media events into React state, and starts the film once it can play if
 * somebody has asked for that. One effect seeds the state from the element and attaches the
 * listeners; stalls go through a shared timer, so short ones never show as buffering.
 */
import {type RefObject, useEffect, useEffectEvent, useState} from 'react'

const BUFFERING_AFTER_MS = 500
/** A browser refuses to play before a first press, or when a pause comes in between. */
const EXPECTED = [
  'The request is not allowed by the user agent',
  'The play() request was interrupted by a call to pause()',
]

const START = {
  currentTime: 0,
  duration: 0,
  muted: false,
  playing: false,
  volume: 1,
  buffering: false,
  canPlay: false,
  error: false,
}

/**
 * Rounds to hundredths, so 12.3456 gives 12.35. A duration is NaN until metadata has loaded, and
 * becomes 0 here.
 */
const seconds = (value: number) => Math.round(value * 100) / 100 || 0

/**
 * Chrome's user agent names Safari as well, so a string with chrome or android before that word
 * must not match.
 */
const isSafari = () => /^((?!chrome|android).)*safari/i.test(navigator.userAgent)

/** For web pages with a video element of their own; the app's films play in browsers, too. */
export function useWebVideoElement(ref: RefObject<HTMLVideoElement | null>) {
  const [state, setState] = useState(START)
  const [playWhenReady, setPlayWhenReady] = useState(false)
  // An effect event sees the latest playWhenReady, although the listeners are attached once and
  // not again when it changes.
  const play = useEffectEvent(async (video: HTMLVideoElement) => {
    if (!playWhenReady) return
    await video.play().catch((error: Error) => {
      // An expected refusal ends here and the wish to play is still cleared below; other errors
      // leave it standing.
      if (!EXPECTED.some(words => error.message.includes(words))) throw error
    })
    setPlayWhenReady(false)
  })

  useEffect(() => {
    const video = ref.current
    if (!video) return
    const now = (change: Partial<typeof START>) => setState(before => ({...before, ...change}))
    let timer: ReturnType<typeof setTimeout> | undefined
    const flows = (change: Partial<typeof START> = {}) => {
      clearTimeout(timer)
      now({...change, buffering: false})
    }
    const waits = () => {
      // A new stall starts the 500 ms afresh, and leaves no older timer that flows could no longer
      // cancel.
      clearTimeout(timer)
      timer = setTimeout(() => now({buffering: true}), BUFFERING_AFTER_MS)
    }
    const {muted, volume, paused} = video
    const times = () => ({
      currentTime: seconds(video.currentTime),
      duration: seconds(video.duration),
    })
    // The element may have been playing before the listeners came, so its present state is read
    // first.
    now({...times(), muted, volume, playing: !paused})

    const heard: Record<string, () => void> = {
      timeupdate: () => (isSafari() ? flows(times()) : now(times())),
      durationchange: () => now(times()),
      play: () => now({playing: true}),
      pause: () => now({playing: false}),
      volumechange: () => now({muted: video.muted}),
      error: () => now({error: true}),
      canplay: () => {
        flows({canPlay: true})
        void play(video)
      },
      canplaythrough: () => flows(),
      waiting: waits,
      stalled: waits,
      playing: () => flows({error: false}),
      ended: () => now({playing: false, buffering: false, error: false}),
    }
    for (const [event, listener] of Object.entries(heard)) video.addEventListener(event, listener)
    return () => {
      clearTimeout(timer)
      for (const [event, listener] of Object.entries(heard)) {
        video.removeEventListener(event, listener)
      }
    }
  }, [ref])
  return {...state, setPlayWhenReady}
}

/*
 * Drives the phone's video player with a fake native one, whose events the tests send by hand and
 * in awkward orders. `native` is the fake made last, `player` the one under test, and `told`
 * collects the statuses that `player` passes on. Before each test a new player is made and the
 * records are emptied. The tests cover late events, the end of a film, keeping the screen on,
 * loading ahead and giving decoders back.
 */
import {beforeEach, expect, test, vi} from 'vitest'

type Listener = (event?: unknown) => void

/** The phone's player, which tells of its films a moment later. */
class NativePlayer {
  calls: string[] = []
  loop = false
  status = 'idle'
  playing = false
  duration = 12
  keepScreenOnWhilePlaying = true
  bufferOptions?: {preferredForwardBufferDuration?: number}
  listeners: Record<string, Listener> = {}
  addListener = (name: string, listener: Listener) => {
    // Keeps one listener for each name, so a second one under the same name would take its place.
    this.listeners[name] = listener
  }
  play = () => this.calls.push('play')
  pause = () => this.calls.push('pause')
  replay = () => this.calls.push('replay')
  release = () => this.calls.push('release')
  replace = (source: {uri: string} | null) => this.calls.push(`replace ${source?.uri}`)
}

let native: NativePlayer
vi.mock('expo-video', () => ({
  createVideoPlayer: () => {
    native = new NativePlayer()
    return native
  },
}))
/**
 * Counts the holds on the screen that are open now. A hold let go twice would show as a number
 * below the expected one.
 */
let awake = 0
vi.mock('./display', () => ({
  keepAwake() {
    awake++
    return () => awake--
  },
}))
const {createVideoPlayer}: typeof import('./video-player') = await import(
  './video-player.ts' as string
)

let player: ReturnType<typeof createVideoPlayer>
const told: string[] = []
beforeEach(() => {
  told.length = 0
  player = createVideoPlayer()
  player.addListener('statusChange', ({status}) => told.push(status))
  // Drops what making the player has called, so each test sees the calls of its own steps alone.
  native.calls.length = 0
})
const tell = (status: string) => {
  // Set before the event goes out, so a listener that reads the player instead of the event finds
  // the same status.
  native.status = status
  native.listeners.statusChange({status})
}
/** A film that doesn't loop has come to its end. */
const end = () => {
  native.status = 'idle'
  native.listeners.playToEnd()
  native.listeners.statusChange({status: 'idle'})
  native.listeners.playingChange({isPlaying: false})
}

test('what the phone still tells of the video before is not taken for the new one', () => {
  player.replace('https://a.test/one')
  native.listeners.sourceChange()
  tell('readyToPlay')
  player.replace('https://a.test/two')
  // The second film was asked for, but `sourceChange` has not come yet, so this error and the next
  // status still belong to the first.
  tell('error')
  tell('readyToPlay')
  expect([player.status, player.duration]).toEqual(['loading', 0])
  native.listeners.sourceChange()
  tell('readyToPlay')
  expect(player.duration).toBe(12)
  player.replace(undefined)
  // Comes after the film was given back, so `told` must end with "idle".
  tell('readyToPlay')
  expect(told).toEqual(['loading', 'readyToPlay', 'loading', 'readyToPlay', 'idle'])
})

test('a video that has ended is still there, stands still when it is moved, and starts anew', () => {
  const heard: unknown[] = []
  // Notes the event and the player's own `playing` side by side: both must already agree when
  // listeners hear of it.
  player.addListener('playingChange', ({isPlaying}) => heard.push(isPlaying, player.playing))
  player.addListener('timeUpdate', ({currentTime}) => heard.push(currentTime))
  player.addListener('playToEnd', () => heard.push('end'))
  player.replace('https://a.test/one')
  native.listeners.sourceChange()
  tell('readyToPlay')
  player.play()
  // Stays true through the end, so the player's `playing` can not simply be read from here once
  // the film is over.
  native.playing = true
  native.listeners.playingChange({isPlaying: true})
  end()
  // A time told after the end is not passed on: no 12 turns up in `heard`.
  native.listeners.timeUpdate({currentTime: 12})
  expect(player.status).toBe('readyToPlay')
  player.play()
  // Of the two starts after the end only one may go back to the beginning, so "replay" stands in
  // the list once.
  player.play()
  expect(native.calls).toEqual([
    'pause',
    'replace https://a.test/one',
    'play',
    'pause',
    'replay',
    'play',
  ])
  expect(heard).toEqual([true, true, false, false, 'end'])
})

test('the end of the video before does not send the next one back to its start', () => {
  player.replace('https://a.test/one')
  player.replace(undefined)
  player.replace('https://a.test/two')
  // The first film's end arrives when the second is already wanted but has not changed over. Taken
  // for the second one's, it would make the next `play` a replay.
  end()
  native.listeners.sourceChange()
  tell('readyToPlay')
  player.play()
  player.pause()
  player.play()
  expect(native.calls).not.toContain('replay')
})

test('the screen stays on while a video plays, until it has been seen once', () => {
  // Each step has a name, what happens, and how many holds on the screen must be open afterwards.
  const steps: [string, () => void, number][] = [
    ['made', () => player.replace('https://a.test/one'), 0],
    ['loaded', () => native.listeners.sourceChange(), 0],
    ['plays', () => native.listeners.playingChange({isPlaying: true}), 1],
    ['paused', () => native.listeners.playingChange({isPlaying: false}), 0],
    ['plays again', () => native.listeners.playingChange({isPlaying: true}), 1],
    ['begins anew by itself', () => native.listeners.playToEnd(), 0],
    ['waits for more of itself', () => native.listeners.playingChange({isPlaying: false}), 0],
    ['has more', () => native.listeners.playingChange({isPlaying: true}), 0],
    ['the next one', () => player.replace('https://a.test/two'), 0],
    ['plays', () => native.listeners.playingChange({isPlaying: true}), 1],
    ['given back', () => player.replace(undefined), 0],
  ]
  // A looping film tells of its end each time it starts over. The first time lets the screen go,
  // and only another film may hold it again.
  native.loop = true
  for (const [what, go, held] of steps) {
    go()
    // The name is compared along with the number, so a failure tells which step it was.
    expect([what, awake]).toEqual([what, held])
  }
  expect(native.keepScreenOnWhilePlaying).toBe(false)
})

test('of a video that waits for its turn only the beginning is loaded', () => {
  // A missing setting counts as 0, so the check below also fails when no limit was set for the
  // waiting film.
  const ahead = () => native.bufferOptions?.preferredForwardBufferDuration ?? 0
  player.replace('https://a.test/one')
  const waiting = ahead()
  player.play()
  expect([waiting > 0, ahead() > 2 * waiting]).toEqual([true, true])
  player.replace('https://a.test/two')
  // The player is used again, so the larger buffer of the film that played must not stay for the
  // next one.
  expect(ahead()).toBe(waiting)
})

test('a player that nobody takes again gives its decoders back, and has new ones for the next video', () => {
  vi.useFakeTimers()
  try {
    player.replace('https://a.test/one')
    // Kept for comparison, as `native` points elsewhere once another player is made.
    const first = native
    // The view goes on with it.
    player.replace(undefined)
    // Without `rest` no time is long enough: the player is still held by its view.
    vi.advanceTimersByTime(60_000)
    player.rest()
    // Shorter than the wait that `rest` begins, so `wake` can still call it off. The minute after
    // it would otherwise release the player.
    vi.advanceTimersByTime(5000)
    // A photo comes first there.
    player.wake()
    vi.advanceTimersByTime(60_000)
    player.replace('https://a.test/two')
    expect([native === first, first.calls.includes('release')]).toEqual([true, false])
    player.rest()
    vi.advanceTimersByTime(60_000)
    expect(first.calls.at(-1)).toBe('release')
    player.replace('https://a.test/three')
    // Goes to the new native player, which shows that the listeners were set on that one, too.
    native.listeners.sourceChange()
    tell('readyToPlay')
    expect([native === first, player.status]).toEqual([false, 'readyToPlay'])
  } finally {
    // Put back even when a check fails, so that later tests do not run on a clock that stands
    // still.
    vi.useRealTimers()
  }
})

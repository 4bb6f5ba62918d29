import {beforeEach, expect, test, vi} from 'vitest'

type Listener = (event?: unknown) => void

/** The phone's player, which tells of its films a moment later. */
class NativePlayer {
  calls: string[] = []
  loop = false
  duration = 12
  listeners: Record<string, Listener> = {}
  addListener = (name: string, listener: Listener) => {
    this.listeners[name] = listener
  }
  play = () => this.calls.push('play')
  pause = () => this.calls.push('pause')
  replay = () => this.calls.push('replay')
  replace = (source: {uri: string} | null) => this.calls.push(`replace ${source?.uri}`)
}

let native: NativePlayer
vi.mock('expo-video', () => ({
  createVideoPlayer: () => {
    native = new NativePlayer()
    return native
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
  native.calls.length = 0
})
const tell = (status: string) => native.listeners.statusChange({status})

test('what the phone still tells of the video before is not taken for the new one', () => {
  player.replace('https://a.test/one')
  native.listeners.sourceChange()
  tell('readyToPlay')
  player.replace('https://a.test/two')
  tell('error')
  tell('readyToPlay')
  expect([player.status, player.duration]).toEqual(['loading', 0])
  native.listeners.sourceChange()
  tell('readyToPlay')
  expect(player.duration).toBe(12)
  player.replace(undefined)
  tell('readyToPlay')
  expect(told).toEqual(['loading', 'readyToPlay', 'loading', 'readyToPlay', 'idle'])
})

test('a video that has ended is still there, and starts anew', () => {
  player.replace('https://a.test/one')
  native.listeners.sourceChange()
  tell('readyToPlay')
  player.play()
  tell('idle')
  native.listeners.playToEnd()
  expect(player.status).toBe('readyToPlay')
  player.play()
  player.play()
  expect(native.calls).toEqual(['pause', 'replace https://a.test/one', 'play', 'replay', 'play'])
})

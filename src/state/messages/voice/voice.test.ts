import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {PlayerStatus} from '@/platform/audio-player'
import type {CachedFile} from '@/platform/cached-files'

const DAY = 24 * 3600
const phone = {
  files: new Map<string, CachedFile>(),
  listed: 0,
  refuses: false,
  /** What plays or has played, the oldest first. */
  players: [] as {uri: string; isOpen: boolean; tell(status: Partial<PlayerStatus>): void}[],
}
const fileOf = (uri: string, daysOld = 0): CachedFile => ({
  uri,
  size: 1,
  modifiedAt: Date.now() / 1000 - daysOld * DAY,
})

vi.mock('@/platform/cached-files', () => ({
  findCached: async (path: string) => phone.files.get(path),
  async namesInCache(folder: string) {
    phone.listed++
    const inside = [...phone.files.keys()].filter(path => path.startsWith(`${folder}/`))
    return inside.map(path => path.slice(folder.length + 1))
  },
  async removeCached(path: string) {
    phone.files.delete(path)
  },
  async downloadToCache(_url: string, path: string) {
    if (phone.refuses) throw new Error('offline')
    phone.files.set(path, fileOf(path))
    return path
  },
}))
vi.mock('@/platform/audio-player', () => ({
  openPlayer(uri: string, onStatus: (status: PlayerStatus) => void) {
    const status = {
      isLoaded: true,
      isPlaying: true,
      isBuffering: false,
      hasFinished: false,
      hasFailed: false,
      position: 0,
      duration: 4,
    }
    const player = {
      uri,
      isOpen: true,
      tell: (part: Partial<PlayerStatus>) => onStatus({...status, ...part}),
    }
    phone.players.push(player)
    return {
      play: () => player.tell({}),
      pause: () => player.tell({isPlaying: false}),
      seek() {},
      close() {
        player.isOpen = false
      },
    }
  },
}))

const {preview} = await import('@/platform/preview')
preview.permissions.microphone = 'granted'
const {cancelRecording, startRecording, stopRecording, useRecordingOf} = await import('./recording')
const {isMicrophoneTaken} = await import('@/state/microphone')
const {voicesInUse} = await import('./cache')
const {stopVoice, toggleVoice, useVoice} = await import('./player')
const {renderHook, act} = await import('@testing-library/react')

beforeEach(() => {
  vi.useFakeTimers({now: new Date('2026-05-01T12:00:00Z')})
  URL.createObjectURL = () => 'blob:voice'
})
afterEach(async () => {
  await cancelRecording()
  stopVoice()
  preview.appState.set('active')
  phone.refuses = false
  vi.useRealTimers()
})

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

test('a recording has its length and its levels; a slip of the finger is none', async () => {
  await startRecording()
  await pass(3)
  const recording = await stopRecording()
  expect(recording?.uri).toBe('blob:voice')
  expect(recording?.duration).toBeCloseTo(3, 1)
  expect(recording?.waveform).toHaveLength(30)
  expect(recording?.waveform.every(level => level >= 0 && level <= 1)).toBe(true)

  await startRecording()
  await pass(0.7)
  expect(await stopRecording()).toBeUndefined()
  expect(await stopRecording()).toBeUndefined()
})

test('nothing is recorded while the app is away, nor after five minutes', async () => {
  await startRecording()
  await pass(2)
  preview.appState.set('background')
  await pass(60)
  // Who leads a live is heard there meanwhile.
  expect(isMicrophoneTaken()).toBe(false)
  preview.appState.set('active')
  expect(isMicrophoneTaken()).toBe(true)
  await pass(2)
  expect((await stopRecording())?.duration).toBeCloseTo(4, 0)

  await startRecording()
  await pass(400)
  const {duration, waveform} = (await stopRecording()) ?? {}
  expect(duration).toBeCloseTo(300, 0)
  expect(waveform).toHaveLength(72)
})

test('what is spoken into one field stands in no other, and does not go with it', async () => {
  const [here, there] = [{}, {}]
  await startRecording(here)
  await pass(2)
  const fields = renderHook(() => [here, there].map(field => useRecordingOf(field).isRecording))
  expect(fields.result.current).toEqual([true, false])
  await cancelRecording(there)
  expect((await stopRecording())?.duration).toBeCloseTo(2, 0)
})

test('a recording that is dropped as it begins never runs', async () => {
  const beginning = startRecording()
  await cancelRecording()
  await beginning
  await pass(3)
  expect(await stopRecording()).toBeUndefined()
})

const note = (id: string) => ({
  id,
  url: `https://files.example/${id}.m4a?key=1`,
  duration: 4,
  isLocal: false,
})

test('one note plays at a time, and a failed one is tried anew', async () => {
  const first = renderHook(() => useVoice('one'))
  const second = renderHook(() => useVoice('two'))
  await act(() => toggleVoice(note('one')))
  expect(first.result.current?.phase).toBe('playing')
  await act(() => toggleVoice(note('one')))
  expect(first.result.current?.phase).toBe('paused')
  await act(() => toggleVoice(note('two')))
  expect(phone.players.map(({isOpen}) => isOpen)).toEqual([false, true])
  expect([first, second].map(({result}) => result.current?.phase)).toEqual([undefined, 'playing'])
  expect([...voicesInUse]).toEqual(['voice-messages/two.m4a'])
  act(() => phone.players[1].tell({hasFinished: true}))
  expect(second.result.current).toBeUndefined()
  expect(voicesInUse.size).toBe(0)

  phone.refuses = true
  const third = renderHook(() => useVoice('three'))
  await act(() => toggleVoice(note('three')).catch(() => {}))
  expect(third.result.current?.phase).toBe('failed')
  phone.refuses = false
  await act(() => toggleVoice(note('three')))
  expect(third.result.current?.phase).toBe('playing')
})

test('what can’t be played is no voice: it is loaded anew', async () => {
  renderHook(() => useVoice('bad'))
  await act(() => toggleVoice(note('bad')))
  expect(phone.files.has('voice-messages/bad.m4a')).toBe(true)
  act(() => phone.players.at(-1)?.tell({hasFailed: true}))
  expect(phone.files.has('voice-messages/bad.m4a')).toBe(false)
})

test('a note that plays is in no recording; one that was paused holds nothing up', async () => {
  await startRecording()
  await pass(2)
  await toggleVoice(note('one'))
  await pass(3)
  await toggleVoice(note('one'))
  await pass(2)
  expect((await stopRecording())?.duration).toBeCloseTo(4, 0)
})

test('old notes are cleared away once, and never one that plays', async () => {
  vi.resetModules()
  const cache = await import('./cache')
  phone.files.clear()
  phone.listed = 0
  phone.files.set('voice-notes', fileOf('older folder'))
  for (const [name, days] of [
    ['old', 8],
    ['new', 6],
    ['playing', 30],
  ] as const) {
    phone.files.set(`voice-messages/${name}`, fileOf(name, days))
  }
  cache.voicesInUse.add('voice-messages/playing')
  await Promise.all([cache.runVoiceCacheMaintenance(), cache.runVoiceCacheMaintenance()])
  expect([...phone.files.keys()]).toEqual(['voice-messages/new', 'voice-messages/playing'])
  expect(phone.listed).toBe(1)
})

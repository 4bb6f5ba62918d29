import {createHash} from 'node:crypto'
import {readdirSync, readFileSync} from 'node:fs'
import {act, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {setVoiceDuck} from '@/state/games/voice/levels'
import {useTableSound} from './useTableSound'

const players = vi.hoisted(() => ({opened: [] as string[], heard: [] as string[], closed: 0}))
vi.mock('./sounds', async load => {
  const {SOUNDS} = await load<typeof import('./sounds')>()
  return {SOUNDS: SOUNDS.map(sound => ({...sound, source: () => sound.name}))}
})
vi.mock('@/platform/audio-player', () => ({
  openPlayer(name: string) {
    const id = `${name} ${players.opened.filter(other => other === name).length}`
    players.opened.push(name)
    let volume = 1
    return {
      setVolume: (to: number) => {
        volume = to
      },
      seek: async () => {},
      play: () => players.heard.push(`${id} at ${volume.toFixed(2)}`),
      close: () => players.closed++,
    }
  },
}))

afterEach(() => {
  setVoiceDuck(1)
  Object.assign(players, {opened: [], heard: [], closed: 0})
})

test('cards that fall together are heard together, and more quietly while somebody speaks', () => {
  const {result} = renderHook(() => useTableSound(true))
  for (let i = 0; i < 4; i++) result.current('play')
  setVoiceDuck(0.35)
  result.current('contract', 0.8)
  expect(players.heard).toEqual([
    'play 0 at 1.00',
    'play 1 at 1.00',
    'play 2 at 1.00',
    'play 0 at 1.00',
    'contract 0 at 0.28',
  ])
})

test('a table without sounds holds no player', () => {
  const {result, rerender} = renderHook(isOn => useTableSound(isOn), {initialProps: false})
  result.current('play')
  expect(players).toMatchObject({opened: [], heard: []})

  act(() => rerender(true))
  const {length} = players.opened
  expect(length).toBe(17)
  act(() => rerender(false))
  result.current('play')
  expect(players).toMatchObject({heard: [], closed: length})
})

test('each moment of a table has its own small sound', async () => {
  const {SOUNDS} = await vi.importActual<typeof import('./sounds')>('./sounds')
  const folder = 'assets/sounds/mariass'
  const files = readdirSync(folder)
  expect(files.sort()).toEqual(SOUNDS.map(({name}) => `${name}.m4a`).sort())
  const sounds = files.map(file => readFileSync(`${folder}/${file}`))
  const prints = sounds.map(bytes => createHash('sha256').update(bytes).digest('hex'))
  expect(new Set(prints).size).toBe(files.length)
  expect(Math.max(...sounds.map(bytes => bytes.length))).toBeLessThan(40_000)
})

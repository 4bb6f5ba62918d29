import {i18n} from '@lingui/core'
import {act, render, renderHook} from '@testing-library/react'
import {useEffect} from 'react'
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {LibraryDocument} from '@/lib/library/api/types'
import type {PlayerStatus} from '@/platform/audio-player'
import type {LibrarySoundOptions} from '@/platform/library-sound'
import {useAudioPlayer, useAudioPosition} from './AudioPlayerProvider'
import {trackForDoc, useListenFrom} from './listen'
import {dubOf} from './track'

/**
 * Mock factories are moved above the imports, so what they use must be hoisted with them.
 */
const phone = vi.hoisted(() => ({
  opened: [] as string[],
  startsAt: 0,
  seeks: [] as number[],
  tell: (_status: unknown) => {},
}))
vi.mock('./sounds', () => ({
  takeAudio: async () => {},
  closeLibrarySound() {},
  openLibrarySound(uri: string, {startsAt, onStatus}: LibrarySoundOptions) {
    phone.opened.push(uri)
    phone.startsAt = startsAt
    // Each opening replaces this, so a status reaches the newest sound alone.
    phone.tell = status => onStatus(status as PlayerStatus)
    const quiet = () => {}
    const seek = async (seconds: number) => void phone.seeks.push(seconds)
    return {play: quiet, pause: quiet, setSpeed: quiet, show: quiet, end: quiet, seek}
  },
}))
const tell = (part: Partial<PlayerStatus> = {}) =>
  act(() => phone.tell({isLoaded: true, isPlaying: true, position: 0, duration: 60, ...part}))

i18n.loadAndActivate({locale: 'en', messages: {}})
// Clears the records only. The player keeps its track between tests, which is why the test that
// listens ends with an account reset.
beforeEach(() => {
  Object.assign(phone, {opened: [], seeks: [], startsAt: 0})
})

const ENTRY = {
  slug: 'book',
  audioUrl: 'https://a.test/book.m4a',
  title: 'Book',
  author: 'Ibn',
  authorSlug: 'ibn',
  durationSec: 245,
  avatar: '',
}

const DOC = {
  slug: 's',
  title: 'T',
  author_slug: 'ibn',
  author_name: '',
  duration: '',
  audio_url: 'https://a.test/s',
} as LibraryDocument

test('a document becomes a track with what it has', () => {
  expect(trackForDoc({...DOC, audio_url: ''})).toBeNull()
  expect(trackForDoc(DOC)).toEqual({
    id: 's',
    documentSlug: 's',
    url: 'https://a.test/s',
    title: 'T',
    author: 'ibn',
    authorSlug: 'ibn',
    durationStr: undefined,
    artworkUrl: undefined,
  })
})

test('a moment is heard from a second before it, whatever plays', async () => {
  const {result} = renderHook(() => ({...useListenFrom(), ...useAudioPlayer()}))
  const listen = (seconds: number) => act(async () => result.current.listenFrom(ENTRY, seconds))
  await listen(43)
  // The jump to 43 - 1 = 42 s comes while the track still loads, so it becomes the start of the
  // sound and not a seek.
  expect(phone).toMatchObject({opened: [ENTRY.audioUrl], startsAt: 42})
  expect(result.current.track?.durationStr).toBe('4:05')
  tell()
  expect(result.current.playingHere('book')).toBe(true)
  await listen(0.5)
  // 0.5 - 1 would be negative and is held at 0. The entry is already the current track, so nothing
  // is opened again.
  expect(phone).toMatchObject({opened: [ENTRY.audioUrl], seeks: [0]})

  // After a break there is nothing that could seek.
  tell({hasFailed: true})
  await listen(21)
  expect(phone).toMatchObject({opened: [ENTRY.audioUrl, ENTRY.audioUrl], startsAt: 20})

  // A dub is another voice.
  const {track, play} = result.current
  await act(() => play(dubOf(track!, 'https://a.test/ar.m4a')))
  tell()
  // A dub has an id of its own, so the slug no longer matches what is heard.
  expect(result.current.playingHere('book')).toBe(false)
  await listen(5)
  expect(phone.opened.slice(2)).toEqual(['https://a.test/ar.m4a', ENTRY.audioUrl])

  act(() => void resetAccountData())
  expect(result.current.track).toBeNull()
})

const drawn = {controls: 0, time: 0, row: 0}
const Controls = () => {
  drawn.controls++
  const {play} = useAudioPlayer()
  // `play` must stay the same function through every change of the player, or this effect would
  // start the track again.
  useEffect(() => void play(trackForDoc(DOC)!), [play])
  return null
}
const Time = () => {
  drawn.time++
  return useAudioPosition().positionMs
}
const Row = () => {
  drawn.row++
  return String(useListenFrom().playingHere('another'))
}

test('while a track plays, only the time is drawn anew', async () => {
  await act(async () => {
    render(
      <>
        <Controls />
        <Time />
        <Row />
      </>,
    )
  })
  // The first status ends the loading and sets the length. Counting begins after it, when nothing
  // but the position changes.
  tell()
  const before = {...drawn}
  for (const position of [1, 2, 3]) tell({position})
  expect(drawn).toEqual({...before, time: before.time + 3})
})

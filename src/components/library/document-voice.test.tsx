/*
 * Checks which recording opens when a text is played, in the Arabic app and elsewhere. The real
 * voice hooks and queue run, while the sound layer is a fake that notes each opened file and lets
 * a test report playback back to the player.
 */
import {i18n} from '@lingui/core'
import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {LibraryDocument} from '@/lib/library/api/types'
import type {PlayerStatus} from '@/platform/audio-player'
import type {LibrarySoundOptions} from '@/platform/library-sound'
import {setPlayQueue} from '@/state/player/queue'
import {useDocumentVoice, useFirstTrack} from './useDocumentVoice'

/**
 * Hoisted, because mock factories are lifted above ordinary constants and need it.
 */
const phone = vi.hoisted(() => ({opened: [] as string[], tell: (_status: unknown) => {}}))
vi.mock('@/state/player/sounds', () => ({
  takeAudio: async () => {},
  closeLibrarySound() {},
  openLibrarySound(uri: string, {onStatus}: LibrarySoundOptions) {
    // The last part of the address is enough to tell recordings apart: 'a-ar' is the dub of 'a'.
    phone.opened.push(uri.split('/').at(-1)!)
    // Points to the sound opened last, so a reported finish reaches the current track.
    phone.tell = status => onStatus(status as PlayerStatus)
    const quiet = () => {}
    return {play: quiet, pause: quiet, setSpeed: quiet, show: quiet, end: quiet, seek: quiet}
  },
}))
/**
 * Tests change this one object. It stays changed for those after it.
 */
const app = vi.hoisted(() => ({isArabic: true}))
vi.mock('./useLibraryLocale', () => ({useLibraryLocale: () => app}))
vi.mock('@/state/preferences/useHaptics', () => ({useHaptics: () => () => {}}))

const doc = (slug: string, dub?: string) =>
  ({
    slug,
    title: slug,
    author_name: 'Ibn',
    audio_url: `https://a.test/${slug}`,
    audio_url_ar: dub && `https://a.test/${dub}`,
  }) as LibraryDocument
const FIRST = doc('a', 'a-ar')
const SECOND = doc('b', 'b-ar')
/**
 * Without a dub, so its own voice is the expected choice even in Arabic.
 */
const THIRD = doc('c')

/** The first text's voice on its page and in a list, where the others follow it. */
const open = () =>
  renderHook(() => {
    const firstTrack = useFirstTrack()
    const queueAll = () => setPlayQueue([FIRST, SECOND, THIRD].map(one => firstTrack(one)!))
    return {page: useDocumentVoice(FIRST)!, row: useDocumentVoice(FIRST, queueAll)!}
  }).result

/**
 * Reports a loaded, playing sound unless told otherwise, inside act so that the hooks have
 * rendered before the next check.
 */
const tell = (part: Partial<PlayerStatus>) =>
  act(async () => phone.tell({isLoaded: true, isPlaying: true, position: 0, duration: 60, ...part}))

i18n.loadAndActivate({locale: 'en', messages: {}})
// The player's state outlives a test, so it is reset along with the list of opened files.
beforeEach(() => {
  phone.opened = []
  resetAccountData()
})

test('in the Arabic app a text begins with its dub, from a list and on its page, and so do the next ones', async () => {
  const voice = open()
  await act(async () => voice.current.row.toggle())
  await tell({})
  // Started from the list, the text shows as playing on its page too.
  expect([voice.current.row.isPlaying, voice.current.page.isPlaying]).toEqual([true, true])
  // Each finish moves the queue on by one: first to 'b-ar', then to 'c'.
  await tell({isPlaying: false, hasFinished: true})
  await tell({isPlaying: false, hasFinished: true})
  expect(phone.opened).toEqual(['a-ar', 'b-ar', 'c'])
  await act(async () => voice.current.page.toggle())
  expect(phone.opened.at(-1)).toBe('a-ar')
  // The moments of a text are those of its own voice.
  await act(async () => voice.current.page.listenFrom(20))
  expect(phone.opened.at(-1)).toBe('a')
})

test('elsewhere it begins with its own voice', async () => {
  app.isArabic = false
  const voice = open()
  await act(async () => voice.current.row.toggle())
  expect(phone.opened).toEqual(['a'])
})

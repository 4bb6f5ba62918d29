/*
 * Checks that opening a minimized live takes the audio focus from the library, while minimizing it
 * leaves the focus where it was.
 */
import {expect, test} from 'vitest'
import {AUDIO_OWNER_LIBRARY, getAudioFocusOwner, requestAudioFocus} from '@/state/audio-focus'
import {activeLive, setLiveMinimized} from './active'
import {NO_LIVE} from './session/types'

test('a small talk that is opened again is heard, though a book still rests in the player', () => {
  activeLive.set({...NO_LIVE, phase: 'live', kind: 'space', isMinimized: true})
  requestAudioFocus(AUDIO_OWNER_LIBRARY)
  setLiveMinimized(true)
  expect(getAudioFocusOwner()).toBe(AUDIO_OWNER_LIBRARY)
  setLiveMinimized(false)
  expect(getAudioFocusOwner()).toBe('space')
})

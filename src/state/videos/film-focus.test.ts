import {expect, test, vi} from 'vitest'
import {createVideoEvents} from '@/platform/video-events'
import type {VideoPlayer} from '@/platform/video-player'
import {getAudioFocusOwner, registerAudioOwner, requestAudioFocus} from '@/state/audio-focus'
import {followFilm} from './film-focus'

function film(muted: boolean) {
  const {addListener, tell} = createVideoEvents()
  const player = {addListener, playing: false, muted, pause: () => turn({playing: false})}
  function turn(part: {playing?: boolean; muted?: boolean}) {
    Object.assign(player, part)
    tell('playingChange', {isPlaying: player.playing})
    tell('mutedChange', undefined)
  }
  return {player, turn, leave: followFilm(player as unknown as VideoPlayer)}
}

test('a film takes the sound once it has any, and gives way to what comes after it', () => {
  const pause = vi.fn()
  registerAudioOwner('a book', pause)
  const silent = film(true)
  const loud = film(false)
  silent.turn({playing: true})
  expect(pause).not.toHaveBeenCalled()
  silent.turn({muted: false})
  expect(pause).toHaveBeenCalledOnce()
  loud.turn({playing: true})
  expect(silent.player.playing).toBe(false)

  requestAudioFocus('a book')
  expect(loud.player.playing).toBe(false)
  loud.turn({playing: true})
  loud.leave()
  expect([getAudioFocusOwner(), pause.mock.calls.length]).toEqual([null, 3])
})

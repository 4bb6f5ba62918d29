import {expect, test, vi} from 'vitest'
import {
  getAudioFocusOwner,
  registerAudioOwner,
  releaseAudioFocus,
  requestAudioFocus,
  subscribeAudioFocus,
} from './audio-focus'

test('one at a time owns the sound, and the others pause first', () => {
  const happened: string[] = []
  const stops = ['a', 'b', 'c'].map(name =>
    registerAudioOwner(name, () => {
      happened.push(`${name} pauses for ${getAudioFocusOwner()}`)
      // What is paused can neither take the sound back nor keep the others from pausing.
      requestAudioFocus(name)
      if (name === 'a') throw new Error('No player')
    }),
  )
  const stopListening = subscribeAudioFocus(() => happened.push(`now ${getAudioFocusOwner()}`))
  const during = (act: () => void) => {
    happened.length = 0
    act()
    return [...happened]
  }

  expect(during(() => requestAudioFocus('c'))).toEqual([
    'a pauses for c',
    'b pauses for c',
    'now c',
  ])
  expect(during(() => requestAudioFocus('c'))).toEqual([])
  expect(during(() => releaseAudioFocus('a'))).toEqual([])
  expect(during(stops[0])).toEqual([])
  expect(during(stops[2])).toEqual(['now null'])
  expect(during(() => requestAudioFocus('a stranger'))).toEqual([
    'b pauses for a stranger',
    'now a stranger',
  ])

  const pause = vi.fn()
  registerAudioOwner('b', pause)
  stops[1]()
  requestAudioFocus('another')
  expect(pause).toHaveBeenCalledOnce()
  stopListening()
})

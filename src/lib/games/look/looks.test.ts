/*
 * Checks by identity that the look functions fall back to the default entry, while the chosen ones
 * give undefined for it.
 */
import {expect, test} from 'vitest'
import {BACKS, backLook, chosenBack, chosenFelt, FELTS, FRAMES, feltLook, frameLook} from './looks'

test('an id that is not known looks like the slot’s own, and is nothing that was chosen', () => {
  // 'toString' is inherited by every plain object, so only an own-key check keeps it from being
  // found as a look.
  for (const id of [undefined, null, '', 'back.gone', 'toString', 'felt.royal.x']) {
    expect(backLook(id)).toBe(BACKS['back.classic'])
    expect(feltLook(id)).toBe(FELTS['felt.green'])
    expect(frameLook(id)).toBe(FRAMES['frame.none'])
    expect([chosenBack(id), chosenFelt(id)]).toEqual([undefined, undefined])
  }
})

test('the slot’s own look is no choice', () => {
  expect([chosenBack('back.classic'), chosenFelt('felt.green')]).toEqual([undefined, undefined])
  expect(chosenBack('back.dune')).toBe(BACKS['back.dune'])
  expect(chosenFelt('felt.sand')).toBe(FELTS['felt.sand'])
})

/*
 * Checks textsOf with three saves of one form: a changed text is trimmed and saved, an emptied one
 * is saved as empty, and an untouched one takes what was stored meanwhile.
 */
import {expect, test} from 'vitest'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {textsOf} from './form'

test('what was not touched here stays as another phone has left it', () => {
  const begun = {displayName: 'Amina', description: 'Potter'} as ProfileViewDetailed
  const stored = {displayName: 'Amina H.', description: 'Potter in Fes'}
  const save = (displayName: string, description: string) =>
    textsOf({displayName, description}, begun, stored)
  expect([save('Mina ', 'Potter'), save('Amina', ''), save('Amina', 'Potter')]).toEqual([
    {displayName: 'Mina', description: 'Potter in Fes'},
    {displayName: 'Amina H.', description: ''},
    stored,
  ])
})

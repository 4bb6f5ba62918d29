/*
 * Checks that a draft and its photos go away with the account that typed them and come back with
 * it.
 */
import {expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {studioChat} from './chat'

test('what was typed waits for its writer, and nobody else sees it', () => {
  const typed = {draft: 'Which bowls sell in winter?', images: ['bowl.jpg']}
  studioChat.change(typed)
  // The second account has typed nothing so far, so it has to find the fields empty.
  resetAccountData({left: 'amina', entered: 'lea'})
  expect(studioChat.store.get()).toMatchObject({draft: '', images: []})
  resetAccountData({left: 'lea', entered: 'amina'})
  expect(studioChat.store.get()).toMatchObject(typed)
})

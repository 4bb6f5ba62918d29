import {expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  closeComposer,
  composer,
  keepComposer,
  leaveComposer,
  openComposerAnywhere,
} from './composer'

test('the composer stays for as long as there is something in it to lose', () => {
  expect(closeComposer()).toBe(false)
  openComposerAnywhere({text: 'first'})
  const release = keepComposer(() => true)
  expect(closeComposer()).toBe(true)
  openComposerAnywhere({text: 'second'})
  expect(composer.get()?.text).toBe('first')
  leaveComposer()
  expect(composer.get()).toBeUndefined()

  release()
  openComposerAnywhere({text: 'second'})
  expect(closeComposer()).toBe(true)
  expect(closeComposer()).toBe(false)
})

test('another account never sees what was written for the one before', () => {
  openComposerAnywhere({text: 'mine'})
  keepComposer(() => true)
  resetAccountData()
  expect(composer.get()).toBeUndefined()
})

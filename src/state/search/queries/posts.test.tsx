/*
 * Asks a sandbox server for `from:me` as a signed-in account and expects posts by that account
 * alone.
 */
import {waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Has to be set before the app's modules load, hence the `await import` below: static imports
// would run ahead of this line.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {useSearchPostsQuery} = await import('./posts')

afterEach(closeApp)
afterAll(() => sandbox.close())

function useOwnPosts() {
  useBackend()
  return useSearchPostsQuery({query: 'from:me', sort: 'latest'})
}

test('"from:me" finds the posts of whoever asks', async () => {
  const {amina} = sandbox.accounts
  const app = await openApp(amina, useOwnPosts)
  await waitFor(() => expect(app.now.isSuccess).toBe(true))
  const authors = app.now.data!.pages.flatMap(({posts}) => posts.map(({author}) => author.did))
  // An empty answer fails too, since its set of authors would be empty.
  expect(new Set(authors)).toEqual(new Set([amina.did]))
})

import {waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {updateProfileShadow} = await import('@/state/cache/profile-shadow')
const {queryClient} = await import('@/state/queries/client')
const {useNewsStories} = await import('./useNewsStories')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('a newsroom that the reader mutes tells nothing any more', async () => {
  const app = await openApp(sandbox.accounts.amina, useNewsStories)
  const newsrooms = () => new Set(app.now.stories.flatMap(({items}) => items.map(({did}) => did)))
  await waitFor(() => expect(newsrooms().size).toBe(2))
  const [muted, other] = [...newsrooms()]
  updateProfileShadow(queryClient, muted!, {muted: true})
  await waitFor(() => expect([...newsrooms()]).toEqual([other]))
})

/*
 * Runs the playlist hooks against a sandbox backend whose answers get lost, and checks that the
 * cached list still ends up showing what the backend did.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Imported only here, as static imports would be evaluated before the settings above are in place.
 */
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const playlists = await import('./playlists')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('after lost answers a playlist has a film once, and both can be taken away', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {
      own: playlists.useOwnPlaylistsQuery().data?.[0],
      add: playlists.useSureAddToPlaylistMutation().mutateAsync,
      takeOut: playlists.useRemoveFromPlaylistMutation().mutateAsync,
      remove: playlists.useDeletePlaylistMutation().mutateAsync,
    }
  })
  const lose = (method: string) => sandbox.faults.next('*/playlists/*', {lose: true, method})
  const playlist = await app.find(({own}) => own)
  const count = playlist.items!.length

  // The add must succeed although its answer is lost, and the film then stands at index `count`,
  // right after the old ones.
  lose('POST')
  await app.now.add({playlist, postUri: 'at://did:plc:karim/app.zudi.feed.post/waves'})
  const item = await app.find(({own}) => own?.items?.[count])

  lose('DELETE')
  await expect(app.now.takeOut({playlist, itemId: item.id})).rejects.toThrow()
  // Nobody has to reload the page to see that it is gone.
  await app.find(({own}) => own?.items?.length === count)

  lose('DELETE')
  const gone = {id: playlist.id, ownerDid: playlist.owner_did}
  await expect(app.now.remove(gone)).rejects.toThrow()
  // The playlist is already gone by now; asking again has to count as success.
  await app.now.remove(gone)
  await app.find(({own}) => own?.id !== playlist.id)
})

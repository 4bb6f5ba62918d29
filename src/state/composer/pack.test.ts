/*
 * Checks that an unfinished thread survives a restart of the app, and is held back while something
 * in it needs its writer. States are built with the composer's reducer, taken through packing,
 * JSON and unpacking, and then judged by `canPublish`. The picture test also writes its state
 * under 'new 1', because lost pictures are marked there.
 */
import {i18n} from '@lingui/core'
import {expect, test, vi} from 'vitest'

/**
 * `vi.mock` is lifted above the code around it, so what its factory reads is lifted too.
 */
const phone = vi.hoisted(() => ({cleared: ['file:///gone.jpg']}))
vi.mock('@/platform/files', () => ({
  isFileThere: async (path: string) => !phone.cleared.includes(path),
}))

const {packWritten, unpackWritten} = await import('./pack')
const {canPublish, filmOf, isStuck} = await import('./readiness')
const {composerReducer, createComposerState} = await import('./state')
const {change, getWritten, markLostPictures, write} = await import('./written')

i18n.loadAndActivate({locale: 'en', messages: {}})

/**
 * The trip through JSON text keeps only plain data: a live object that packing forgot would not
 * come back whole.
 */
const afterRestart = (state: ReturnType<typeof createComposerState>) =>
  unpackWritten(JSON.parse(JSON.stringify(packWritten({state}))))

test('a film whose job the restart ended stays, with its words, and holds the post until it is sent anew', () => {
  const abortController = new AbortController()
  const {signal} = abortController
  const asset = {uri: 'file:///sea.mp4', mimeType: 'video/mp4', width: 9, height: 16}
  const begun = createComposerState({initText: 'Look'})
  const postId = begun.thread.posts[0]!.id
  const state = [
    {type: 'embed_add_video', asset, abortController} as const,
    {
      type: 'embed_update_video',
      videoAction: {type: 'update_alt_text', altText: 'Waves', signal},
    } as const,
  ].reduce(
    (now, postAction) => composerReducer(now, {type: 'update_post', postId, postAction}),
    begun,
  )

  const {thread} = afterRestart(state).state
  const film = filmOf(thread.posts[0]!)!
  // `reviveFilm` turns a status other than 'done' into 'error', but carries the asset and the alt
  // text over.
  expect([isStuck(film), film.asset, film.altText]).toEqual([true, asset, 'Waves'])
  expect(canPublish(thread)).toBe(false)
})

test('a post waits until its writer has decided about a picture that the phone has cleared away', async () => {
  const initImageUris = ['gone', 'here'].map(name => ({
    uri: `file:///${name}.jpg`,
    width: 4,
    height: 3,
  }))
  const written = afterRestart(createComposerState({initText: 'Two', initImageUris}))
  write('new 1', written)
  await markLostPictures('new 1', written)
  const [{id: postId, embed}] = getWritten('new 1')!.state.thread.posts as [never]
  const images = (embed as {media: {images: {isLost?: boolean}[]}}).media.images
  // Only gone.jpg is in `phone.cleared`, and one lost picture is enough to hold the post.
  expect(images.map(({isLost}) => !!isLost)).toEqual([true, false])
  expect(canPublish(getWritten('new 1')!.state.thread)).toBe(false)

  const postAction = {type: 'embed_remove_image', image: images[0]} as never
  change('new 1', ({state}) => ({
    state: composerReducer(state, {type: 'update_post', postId, postAction}),
  }))
  expect(canPublish(getWritten('new 1')!.state.thread)).toBe(true)
})

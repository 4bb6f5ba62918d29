import {act, fireEvent, render, renderHook, screen, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ImageFile} from '@/platform/photos'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))

test('a late answer empties no field of whoever took the phone meanwhile', async () => {
  const sandbox = await startSandbox({port: 0})
  globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
  const {App, closeApp, signIn} = await import('@/state/queries/testing')
  const persisted = await import('@/state/persisted')
  const {CommentComposer} = await import('./CommentComposer')
  await persisted.init()
  const {amina, lea, omar} = sandbox.accounts
  const url = `${sandbox.settings.PUBLIC_APPVIEW}/xrpc/app.zudi.feed.getAuthorFeed`
  const {feed} = await (await fetch(`${url}?actor=${omar.did}&limit=30`)).json()
  const post: PostView = feed.find(({post}: {post: PostView}) => !post.viewer?.replyDisabled).post

  const onSent = vi.fn()
  render(
    <App>
      <CommentComposer postUri={post.uri} post={post} onCancelReply={vi.fn()} onSent={onSent} />
    </App>,
  )
  await signIn(amina)
  const field = () => screen.getByTestId<HTMLTextAreaElement>('commentInput')
  const type = (value: string) => fireEvent.change(field(), {target: {value}})
  const send = () => fireEvent.click(screen.getByTestId('commentSend'))
  type('Of Amina')
  const held = sandbox.faults.hold('com.atproto.repo.applyWrites')
  send()
  await held.arrived
  await signIn(lea)
  await waitFor(() => expect(field().value).toBe(''))
  type('Of Léa')
  held.letGo()
  await waitFor(() => expect(field().readOnly).toBe(false))
  expect(field().value).toBe('Of Léa')

  send()
  await waitFor(() => expect(onSent).toHaveBeenCalledOnce())
  expect(field().value).toBe('')
  closeApp()
  await sandbox.close()
})

test('a comment that has lost its picture says so, and goes out once the picture is taken out', async () => {
  const {App, closeApp} = await import('@/state/queries/testing')
  const {CommentComposer} = await import('./CommentComposer')
  const {useUnsentComment} = await import('@/state/posts/comments/unsent')
  const postUri = 'at://did/post/lost'
  const image = {path: 'file:///lamp.jpg'} as ImageFile
  const {result} = renderHook(() => useUnsentComment(postUri))
  act(() => result.current[1]({text: 'This lamp', media: {type: 'image', image, isLost: true}}))
  render(
    <App>
      <CommentComposer
        postUri={postUri}
        post={{} as PostView}
        onCancelReply={vi.fn()}
        onSent={vi.fn()}
      />
    </App>,
  )
  const isOff = () => screen.getByTestId('commentSend').getAttribute('aria-disabled') === 'true'
  expect([screen.getByRole('alert').textContent, isOff()]).toEqual([
    expect.stringContaining('no longer on this phone'),
    true,
  ])
  fireEvent.click(screen.getByLabelText('Remove the picture'))
  expect([screen.queryByRole('alert'), isOff()]).toEqual([null, false])
  closeApp()
})

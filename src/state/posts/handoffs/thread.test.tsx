/*
 * Mounts the hooks of an open thread and checks what they take, show and send back: the feed
 * source, media for a reply, the reply bar and the picture's flight home. The stores behind them
 * are shared by all tests here, so a value is set from outside and then read through a hook or a
 * getter. Store changes that redraw a mounted hook are wrapped in act, so that the result is
 * current when it is read.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {
  awaitReplyMedia,
  cancelReplyMedia,
  deliverReplyMedia,
  type ReplyMedia,
  replyMediaWanted,
  takeReplyMedia,
} from '@/state/composer/reply-media'
import {usePhotoArrival} from './photo-arrival'
import {clearPhotoFlight, usePhotoFlight, type ViewHandle} from './photo-flight'
import {buildPostSourceKey, setUnstablePostSource, useUnstablePostSource} from './post-source'
import {
  clearThreadReply,
  getThreadReply,
  setThreadReply,
  type ThreadReply,
  threadReplyAction,
  useThreadReply,
} from './thread-reply'

// A flight stays in its store until it is cleared, and the last test begins by expecting none.
afterEach(clearPhotoFlight)

test('a thread takes the latest source of its post, keeps it, and leaves none to the next', () => {
  const key = buildPostSourceKey('at://did:web:a.test/app.zudi.feed.post/3k', 'amina.test')
  expect(key).toBe('at://amina.test/app.zudi.feed.post/3k')
  setUnstablePostSource(key, {post: {feedContext: 'first'}})
  setUnstablePostSource(key, {post: {feedContext: 'second'}})
  const thread = renderHook(() => useUnstablePostSource(key))
  // The mounted thread took its source on its first render, so this one stays pending for the next
  // thread that mounts.
  setUnstablePostSource(key, {post: {feedContext: 'third'}})
  thread.rerender()
  expect(thread.result.current?.post.feedContext).toBe('second')
  // Each call mounts a new thread with its own id. The first removes "third" from the pending
  // sources, so the second finds nothing.
  const next = () => renderHook(() => useUnstablePostSource(key)).result.current
  expect(next()?.post.feedContext).toBe('third')
  expect(next()).toBeUndefined()
})

test('media go to the reply that waits for them, and to no other', () => {
  const shot: ReplyMedia[] = [{type: 'image', uri: 'a', width: 1, height: 1}]
  const other: ReplyMedia[] = [{type: 'video', uri: 'b', width: 1, height: 1}]
  // Nobody waits yet, so this delivery is dropped and not kept for the request that follows.
  deliverReplyMedia(shot)
  awaitReplyMedia('post')
  expect([replyMediaWanted(), takeReplyMedia('post')]).toEqual([true, null])
  deliverReplyMedia(shot)
  // The first delivery has ended the wait, so the later one does not replace it.
  deliverReplyMedia(other)
  expect([replyMediaWanted(), takeReplyMedia('another')]).toEqual([false, null])
  expect(takeReplyMedia('post')).toBe(shot)
  awaitReplyMedia('post')
  cancelReplyMedia('another')
  expect(replyMediaWanted()).toBe(true)
  cancelReplyMedia('post')
  expect(replyMediaWanted()).toBe(false)
})

test('the reply bar hears of changes alone, and always presses the newest actions', () => {
  const reply = (changes: Partial<ThreadReply> = {}): ThreadReply => ({
    owner: 'thread',
    author: {did: 'did:web:a.test', name: 'Amina'},
    composing: false,
    hasMedia: false,
    mediaFull: false,
    canSend: false,
    sending: false,
    post: {liked: false, likes: 1, replies: 0, saved: false, saves: 0},
    ...changes,
  })
  const old = vi.fn()
  const current = vi.fn()
  // The spy wraps the hook itself, so its calls count the renders.
  const draws = vi.fn(useThreadReply)
  renderHook(draws)
  const first = reply()
  act(() => setThreadReply(first, {reply: old}))
  // The content is equal though the object is new: the store keeps the first object and nothing
  // redraws, which leaves two draws, the mount and the first reply. The actions are replaced all
  // the same.
  act(() => setThreadReply(reply(), {reply: current}))
  expect([getThreadReply() === first, draws.mock.calls.length]).toEqual([true, 2])
  threadReplyAction('reply')
  // Every object inherits toString; only an action's own name may be pressed.
  threadReplyAction('toString')
  expect([old.mock.calls.length, current.mock.calls.length]).toEqual([0, 1])

  // One changed count within the post is enough to make it a new reply, hence the third draw.
  act(() => setThreadReply(reply({post: {...first.post!, likes: 2}}), {}))
  expect(draws).toHaveBeenCalledTimes(3)
  clearThreadReply('another')
  expect(getThreadReply()?.post?.likes).toBe(2)
  act(() => clearThreadReply('thread'))
  expect(getThreadReply()).toBeNull()
})

test('leaving a thread flies its picture back once, from where it is seen', () => {
  const tile = {x: 5, y: 6, width: 7, height: 8}
  const photo = {postUri: 'post', thumbUri: 'thumb', from: tile, aspect: 0.1}
  const leaveWith = (width: number | undefined, photoOpen: typeof photo | null = photo) => {
    const onLeft = vi.fn()
    const screen = renderHook(() => ({
      ...usePhotoArrival({photo: photoOpen, top: 50, width: 100, onLeft}),
      flight: usePhotoFlight(),
    }))
    const view = {
      // Answers at once, so the flight has begun by the time leave returns. A width of 0 plays a
      // view without a layout.
      measureInWindow: (tell: (...rect: number[]) => void) => tell(1, 2, width ?? 0, 4),
    }
    if (width !== undefined) {
      screen.result.current.landing.report({current: view} as unknown as ViewHandle)
    }
    act(() => {
      screen.result.current.leave()
      // With a picture the second press is ignored; without one, each press calls onLeft, hence 2
      // in the first case below.
      screen.result.current.leave()
    })
    return {left: onLeft.mock.calls.length, flight: screen.result.current.flight}
  }
  expect(leaveWith(undefined, null)).toEqual({left: 2, flight: null})
  expect(leaveWith(3)).toEqual({
    left: 1,
    flight: {postUri: 'post', thumbUri: 'thumb', from: {x: 1, y: 2, width: 3, height: 4}, to: tile},
  })
  // The picture's view is gone, or not laid out.
  for (const width of [0, undefined]) {
    // The place is worked out instead: y is the given top of 50, and the aspect of 0.1 is raised
    // to 0.25, so the height is 100 / 0.25 = 400.
    expect(leaveWith(width).flight?.from).toEqual({x: 0, y: 50, width: 100, height: 400})
  }
})

import {beforeEach, expect, test} from 'vitest'
import {RichText} from '@/atproto/rich-text/rich-text'
import {resetAccountData} from '@/base/account-scope'
import {act} from './changes'
import {
  closeComposer,
  composer,
  keepComposer,
  leaveComposer,
  openComposerAnywhere,
  setComposerAside,
} from './composer'
import {sendOnce} from './sending'
import {composerReducer, createComposerState} from './state'
import {change, getWritten, keepJob, write} from './written'

beforeEach(() => resetAccountData())

/** Types into the open composer, or into the reply to a post. */
function type(text: string, key = composer.get()!.writtenAt) {
  write(key, {state: createComposerState({initText: text}), options: composer.get()?.options})
}
const shown = () => getWritten(composer.get()!.writtenAt)?.state.thread.posts[0]?.richtext.text
const replyTo = {uri: 'at://a/p/1'} as never

test('the composer stays for as long as there is something in it to lose', () => {
  expect(closeComposer()).toBe(false)
  openComposerAnywhere()
  type('first')
  const release = keepComposer(() => true)
  expect(closeComposer()).toBe(true)
  expect(shown()).toBe('first')
  release()
  expect(closeComposer()).toBe(true)
  expect(closeComposer()).toBe(false)
  openComposerAnywhere()
  expect(shown()).toBeUndefined()
})

test('posts that were interrupted come back, the newest first', () => {
  openComposerAnywhere({soundId: 'oud'})
  type('one')
  openComposerAnywhere({text: 'two'})
  type('two')
  setComposerAside()
  openComposerAnywhere({replyTo})
  expect(shown()).toBeUndefined()
  type('an answer')
  openComposerAnywhere()
  expect(shown()).toBe('two')
  leaveComposer()
  openComposerAnywhere()
  expect([shown(), composer.get()?.options.soundId]).toEqual(['one', 'oud'])
  leaveComposer()
  openComposerAnywhere({replyTo})
  expect(shown()).toBe('an answer')
})

test('emptied and written anew, it is neither its draft any more nor what somebody waits for', () => {
  const onPostSuccess = () => {}
  openComposerAnywhere({text: 'a letter', onPostSuccess})
  const key = composer.get()!.writtenAt
  type('a letter')
  act(key, {type: 'mark_saved', draftId: 'letter'})
  const rewrite = (text: string) => {
    const postId = getWritten(key)!.state.thread.posts[0]!.id
    const postAction = {type: 'update_richtext', richtext: new RichText({text})} as const
    act(key, {type: 'update_post', postId, postAction})
  }
  const belongsTo = () => {
    const {state, options} = getWritten(key)!
    return [state.draftId, options?.onPostSuccess]
  }
  rewrite('a longer letter')
  change(key, () => ({title: 'To my sister'}))
  rewrite('')
  expect(belongsTo()).toEqual(['letter', onPostSuccess])
  change(key, () => ({title: ''}))
  rewrite('Lunch?')
  expect(belongsTo()).toEqual([undefined, undefined])
})

test('a title is a change to a draft, as words are; a late mark is none', () => {
  openComposerAnywhere()
  const key = composer.get()!.writtenAt
  type('a letter')
  act(key, {type: 'mark_saved', draftId: 'letter'})
  change(key, () => ({isLateDraft: undefined}))
  expect(getWritten(key)!.state.isDirty).toBe(false)
  change(key, () => ({title: 'To my sister'}))
  expect(getWritten(key)!.state.isDirty).toBe(true)
})

test('a post that is on its way makes room for the next one, and comes back if it fails', async () => {
  openComposerAnywhere()
  type('one')
  const answer = Promise.withResolvers<() => void>()
  const key = composer.get()!.writtenAt
  const sent = sendOnce(key, '', () => answer.promise)
  await sendOnce(key, '', () => Promise.reject(new Error('Sent twice')))
  openComposerAnywhere()
  expect(shown()).toBeUndefined()
  answer.resolve(() => {})
  await sent
  openComposerAnywhere()
  expect(shown()).toBe('one')
})

test('a reply that arrives under another account leaves the one that is written now', async () => {
  openComposerAnywhere({replyTo})
  const answer = Promise.withResolvers<() => void>()
  const sent = sendOnce('at://a/p/1', '', () => answer.promise)
  resetAccountData()
  openComposerAnywhere({replyTo})
  type('another answer', 'at://a/p/1')
  answer.resolve(() => leaveComposer('at://a/p/1'))
  await sent
  expect(getWritten('at://a/p/1')).toBeDefined()
})

test('a film goes no further than the post that it belongs to, or its account', () => {
  const film = () => {
    const abortController = new AbortController()
    openComposerAnywhere({text: 'film'})
    const state = createComposerState({})
    const asset = {uri: 'a.mp4', mimeType: 'video/mp4', width: 1, height: 1}
    const postAction = {type: 'embed_add_video', asset, abortController} as const
    const postId = state.thread.posts[0]!.id
    write(composer.get()!.writtenAt, {
      state: composerReducer(state, {type: 'update_post', postId, postAction}),
    })
    return abortController.signal
  }
  const first = film()
  const second = film()
  leaveComposer()
  expect([first.aborted, second.aborted]).toEqual([false, true])
  const job = new AbortController()
  keepJob(job, new Promise(() => {}))
  resetAccountData()
  expect(job.signal.aborted).toBe(true)
})

test('another account never sees what was written for the one before', () => {
  openComposerAnywhere({text: 'mine'})
  type('mine')
  keepComposer(() => true)
  resetAccountData()
  expect(composer.get()).toBeUndefined()
  openComposerAnywhere()
  expect(shown()).toBeUndefined()
})

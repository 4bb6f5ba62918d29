/*
 * Checks what the composer offers while a text grows: cards for links, pictures for links to
 * pictures, and mentions put back after a correction. The link tests type through goOn, which runs
 * each text through a link finder and the real reducer, as the text field does. Only the download
 * of pictures is replaced, so nothing is fetched.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {RichText} from '@/atproto/rich-text/rich-text'
import {createLinkFinder} from '@/state/composer/link-finder'
import {packWritten, unpackWritten} from '@/state/composer/pack'
import {type ComposerState, composerReducer, createComposerState} from '@/state/composer/state'
import {restoreMention} from './pending-mention'

/**
 * Mocks are lifted above the imports, so the function they use has to be created there too.
 */
const downloadAndResize = vi.hoisted(() => vi.fn())
vi.mock(import('@/lib/media/manip'), async original => ({
  ...(await original()),
  downloadAndResize,
}))
// Drops both the recorded calls and the answer that was set, so no test inherits the picture or
// the error of another.
afterEach(() => downloadAndResize.mockReset())

/** What a text offers each time it changes, from nothing to all of it. */
const write = (...texts: string[]) => goOn(createComposerState({}), ...texts).steps

/** The composer is opened with a post, and the post is written on. */
function goOn(state: ComposerState, ...texts: string[]) {
  const {id: postId, richtext, offeredLinks} = state.thread.posts[0]!
  // One finder serves all the steps, since it has to remember what it has offered already.
  const find = createLinkFinder(richtext.text, offeredLinks)
  const steps = texts.map(text => {
    const richtext = new RichText({text})
    richtext.detectFacetsWithoutResolution()
    const step = find(richtext)
    const postAction = {type: 'update_richtext', richtext, offeredLinks: step.offered} as const
    state = composerReducer(state, {type: 'update_post', postId, postAction})
    return step
  })
  // The state goes back as well, so that a test can pack it and write on from there.
  return {state, steps}
}
/**
 * Plays typing letter by letter: "See" gives "S", "Se" and "See". It suits the plain letters used
 * here, as slice counts code units and Array.from whole characters.
 */
const lettersOf = (text: string) => Array.from(text, (_, at) => text.slice(0, at + 1))

test('a link is offered once, when it is whole', () => {
  const offered = (...texts: string[]) => write(...texts).flatMap(({link}) => link ?? [])
  // The second link ends the text and might still be growing, so only the first one is offered.
  expect(offered('See https://a.test/b and https://c.test')).toEqual(['https://a.test/b'])
  expect(offered(...lettersOf('See https://a.test/b now'))).toEqual(['https://a.test/b'])
  // Taking a link out and writing it again does not bring a second offer.
  expect(offered('https://a.test ', '', 'https://a.test ')).toEqual(['https://a.test'])
})

test('a link to a picture becomes the picture, once, and never a card', async () => {
  const file = {path: 'x', mime: 'image/jpeg', size: 5, width: 2, height: 2}
  downloadAndResize.mockResolvedValue(file)
  const steps = write(...lettersOf('https://a.test/b.jpg it is'))
  expect(await Promise.all(steps.flatMap(({pictures}) => pictures))).toEqual([file])
  expect(steps.some(({link}) => link)).toBe(false)

  // The count is taken first, to show that the plain http link adds no download. It still counts
  // as a picture, one that resolves to undefined, and so gets no card either.
  const fetched = downloadAndResize.mock.calls.length
  const [open] = write('http://a.test/b.jpg')
  expect([await Promise.all(open!.pictures), open!.link]).toEqual([[undefined], undefined])
  expect(downloadAndResize.mock.calls.length).toBe(fetched)

  // A failed download has to resolve to undefined rather than reject, or Promise.all would throw
  // here.
  downloadAndResize.mockRejectedValue(new Error('gone'))
  const [{pictures}] = write('https://a.test/gone.png')
  expect(await Promise.all(pictures)).toEqual([undefined])
})

test('what a text begins with is offered no second time: its card may have been taken out', () => {
  const text = 'See https://a.test/b and https://a.test/c.jpg now'
  const begun = createComposerState({initText: text})
  const {steps} = goOn(begun, `${text} a`, `${text} an`, `${text} and https://d.test `)
  expect(steps.map(({link}) => link)).toEqual([undefined, undefined, 'https://d.test'])
  expect(steps.flatMap(({pictures}) => pictures)).toEqual([])
})

test('after a restart, a link gets the card that was still to come, and none that it had before', () => {
  // The second link stands at the very end, so its card is still due when the composer is closed.
  const typed = 'https://a.test/b and https://c.test'
  const {state, steps} = goOn(createComposerState({}), ...lettersOf(typed))
  expect(steps.flatMap(({link}) => link ?? [])).toEqual(['https://a.test/b'])
  // The trip through JSON makes sure that what is packed survives being stored as text.
  const reopened = unpackWritten(JSON.parse(JSON.stringify(packWritten({state})))).state
  const later = goOn(reopened, `${typed} i`, `${typed} is`, `${typed} it`).steps
  expect(later.flatMap(({link}) => link ?? [])).toEqual(['https://c.test'])
})

test('a mention that the keyboard swallowed comes back, for a moment', () => {
  const picked = {handle: 'youssef.a.test', cursor: 3, expiresAt: 100}
  expect(restoreMention('hi y', picked, 50)).toContain('@youssef.a.test')
  expect(restoreMention('hi y', picked, 101)).toBe('hi y')
  expect(restoreMention('hi @youssef and', picked, 50)).toBe('hi @youssef and')
  expect(restoreMention('hi', undefined, 50)).toBe('hi')
})

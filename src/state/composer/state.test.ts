/*
 * Runs the composer's reducers and text helpers on plain values, without a screen or a server.
 * Most states start from `createComposerState` and go through the reducers by hand; where a handle
 * has to be looked up, a small object that rejects takes the network's place. Many checks use
 * `toBe` on purpose: getting the very same object back is how these functions say that nothing
 * changed.
 */
import {expect, test} from 'vitest'
import {RichText} from '@/atproto/rich-text/rich-text'
import {NO_ANSWER, XrpcError} from '@/atproto/xrpc'
import {getShortenedLength, lengthAsPost, markTitle, resolveRT, splitPostTitle} from './finish'
import {createInitialImages} from './gallery'
import {getMentionAt, insertMentionAt, isUriImage, suggestLinkCardUri} from './mentions'
import {canPublish} from './readiness'
import {appendSoundNotice, hasSoundNotice, readableText, stripSoundNotice} from './sound-notice'
import {composerReducer, createComposerState, postReducer} from './state'
import {withAdditions} from './title'

test('the last post of a thread stays, and a removed one hands on the keyboard', () => {
  let state = createComposerState({})
  const [only] = state.thread.posts
  expect(composerReducer(state, {type: 'remove_post', postId: only!.id})).toBe(state)

  // A new post goes in right after the active one, which stays at index 0. So the second new post
  // stands before the first new one, and the old post keeps its place at the top.
  state = composerReducer(composerReducer(state, {type: 'add_post'}), {type: 'add_post'})
  const ids = state.thread.posts.map(({id}) => id)
  expect(new Set(ids).size).toBe(3)
  expect([state.activePostIndex, ids[0]]).toEqual([0, only!.id])
  state = composerReducer(state, {type: 'focus_post', postId: ids[2]!})
  // The third post is active when the first is removed. The index becomes one less than the
  // removed place, held at 0, so the keyboard goes to what was the second post.
  state = composerReducer(state, {type: 'remove_post', postId: ids[0]!})
  expect(state).toMatchObject({activePostIndex: 0, mutableNeedsFocusActive: true, isDirty: true})
  expect(state.thread.posts.map(({id}) => id)).toEqual(ids.slice(1))
})

test('the description of a picture that is gone leaves the film in its place alone', () => {
  const [image] = createInitialImages([{uri: 'boats.jpg', width: 4, height: 3}])
  const [post] = createComposerState({}).thread.posts
  const asset = {uri: 'boats.mp4', mimeType: 'video/mp4', width: 4, height: 3}
  const abortController = new AbortController()
  const filmed = postReducer(post!, {type: 'embed_add_video', asset, abortController})
  // For a film the reducer's list of pictures is empty, and an empty list clears the media.
  // Without the check of the media type, either action would take the film out.
  expect(postReducer(filmed, {type: 'embed_update_image', image: image!})).toBe(filmed)
  expect(postReducer(filmed, {type: 'embed_remove_image', image: image!})).toBe(filmed)
})

test('a title moves all that stands below it, and is put there once', () => {
  const {thread} = createComposerState({initText: 'Tea, #mint'})
  // The title is trimmed, and with its line break it takes 5 bytes. The tag therefore moves from
  // 5–10 to 10–15, and the title gets a facet of its own at 0–4.
  const titled = withAdditions(thread, {title: ' Sale '})
  expect(titled.posts[0]!.richtext).toMatchObject({
    text: 'Sale\nTea, #mint',
    facets: [{index: {byteStart: 0, byteEnd: 4}}, {index: {byteStart: 10, byteEnd: 15}}],
  })
  // A second press is known by the post that the first one sent.
  expect(withAdditions(thread, {title: 'Sale'}).posts[0]).toBe(titled.posts[0])
  expect(withAdditions(thread, {title: 'Gift'}).posts[0]).not.toBe(titled.posts[0])
  const {thread: empty} = createComposerState({})
  // With no words below it, the title gets no line break.
  expect(withAdditions(empty, {title: 'Sale'}).posts[0]!.richtext.text).toBe('Sale')
})

test('a title makes a post, a sound alone does not, and both count', () => {
  const empty = createComposerState({}).thread
  const long = createComposerState({initText: 'a'.repeat(296)}).thread
  // 'Tea' and its line break add 4 to 296, which makes 300 and still fits; 'Sale' makes 301. A
  // sound needs more than the 4 that are left. In an empty thread a sound keeps no post, so there
  // is nothing to send.
  const cases: [typeof empty, Parameters<typeof canPublish>[1], boolean][] = [
    [empty, {hasSound: true}, false],
    [empty, {title: ' '}, false],
    [empty, {title: 'Sale'}, true],
    [long, {title: 'Tea'}, true],
    [long, {title: 'Sale'}, false],
    [long, {hasSound: true}, false],
  ]
  for (const [thread, additions, can] of cases) expect(canPublish(thread, additions)).toBe(can)
})

test('a mention is completed where it was begun', () => {
  expect(getMentionAt('Hi @om', 6)?.value).toBe('om')
  // An @ inside a word, as in a mail address, begins no mention.
  expect(getMentionAt('me@mail', 7)).toBeUndefined()
  expect(insertMentionAt('Hi @om!', 6, 'omar.test')).toBe('Hi @omar.test !')
  // Arabic writes this "and" joined to the next word, so a letter right before the @ must not stop
  // the mention here.
  expect(insertMentionAt('شكرا و@om', 9, 'omar.test')).toBe('شكرا و@omar.test ')
  expect(insertMentionAt("L'avis d'@", 10, 'omar.test')).toBe("L'avis d'@omar.test ")
  expect(insertMentionAt('Hi', 2, 'omar.test')).toBe('Hi @omar.test ')
  // Completing a handle that is already whole adds the space and does not double it.
  expect(insertMentionAt('@omar.test', 10, 'omar.test')).toBe('@omar.test ')
})

test('a link is offered once, and when it is whole', () => {
  const links = (text: string) => {
    const rt = new RichText({text})
    rt.detectFacetsWithoutResolution()
    return new Map(
      (rt.facets ?? []).flatMap(facet =>
        facet.features.flatMap(f => ('uri' in f ? [[f.uri as string, {facet, rt}] as const] : [])),
      ),
    )
  }
  const suggested = new Set<string>()
  const none = links('')
  const typed = links('See https://a.test/b')
  // The link ends where the text ends, so more of it may still be typed. It is offered once
  // something follows it and the text before had it too.
  expect(suggestLinkCardUri(false, typed, none, suggested)).toBeUndefined()
  expect(suggestLinkCardUri(false, typed, typed, suggested)).toBeUndefined()
  const whole = links('See https://a.test/b ')
  expect(suggestLinkCardUri(false, whole, typed, suggested)).toBe('https://a.test/b')
  // The link is in `suggested` by now, so even `true`, which offers links at once for a first
  // text, gives nothing.
  expect(suggestLinkCardUri(true, whole, none, suggested)).toBeUndefined()
  expect(['https://a.test/b.PNG', 'https://a.test/png', 'b.png'].map(isUriImage)).toEqual([
    true,
    false,
    false,
  ])
})

test('links count and are published in their short form', async () => {
  const address = 'https://example.com/a/very/long/way/to/some/page?with=more'
  const richtext = new RichText({text: `é ${address} é`})
  richtext.detectFacetsWithoutResolution()
  // The é takes two bytes but counts as one sign. Facets are placed by bytes, so mixing the two up
  // would cut the link in the wrong place. The short form has 27 signs, and 31 with what stands
  // around it.
  expect(getShortenedLength(richtext)).toBe('é example.com/a/very/long/... é'.length)
  // This answer says that there is no such handle, so the mention stays as plain words and the
  // post can go out.
  const nobody = {
    resolveHandle: () => Promise.reject(new XrpcError(400, 'InvalidRequest', 'Unknown')),
  }
  const finished = await resolveRT(nobody, new RichText({text: `${richtext.text} @gone.test`}))
  expect(finished.segments()).toMatchObject([
    {text: 'é '},
    {text: 'example.com/a/very/long/...', link: {uri: address}},
    {text: ' é @gone.test'},
  ])
})

test('a post is full when its signs are too many, or too large for its record', () => {
  // One sign to the reader, but 25 bytes: four people of 4 and three joiners of 3. So 120 of them
  // are 3000 bytes and count as 120, while 121 are 3025 bytes and give 303, more than a post
  // takes.
  const family = '👩‍👩‍👧‍👦'
  expect(['é'.repeat(300), family.repeat(120), family.repeat(121)].map(lengthAsPost)).toEqual([
    300, 120, 303,
  ])
})

test('a title is the first line, unless something else stands in it', () => {
  const text = 'Bread\nRead on'
  const titled = markTitle(new RichText({text}), 'Bread')
  expect(splitPostTitle(titled.text, titled.facets)).toEqual({title: 'Bread', body: 'Read on'})
  const tagged = new RichText({text: '#tea time'})
  tagged.detectFacetsWithoutResolution()
  // The tag already stands in the first line, so the text comes back unmarked.
  expect(markTitle(tagged, '#tea time')).toBe(tagged)
})

test('the notice of a sound comes off as it was put on', () => {
  const noted = appendSoundNotice('Listen  \n')
  // The dot has to match at least one sign between the words and the sentence: the marker, which
  // can't be seen.
  expect(noted).toMatch(/^Listen\n\n.+This post uses a sound\./s)
  expect([hasSoundNotice(noted), stripSoundNotice(noted)]).toEqual([true, 'Listen'])
  expect(stripSoundNotice('No sound ')).toBe('No sound ')

  // A tag after the notice lies beyond the 6 bytes of 'Listen', so it goes together with the
  // notice.
  const tagged = new RichText({text: `${noted} #waves`})
  tagged.detectFacetsWithoutResolution()
  expect(readableText(tagged).segments()).toEqual([{text: 'Listen'}])
  const own = new RichText({text: '#oud'})
  own.detectFacetsWithoutResolution()
  const {text, facets} = own
  // The tag ends at byte 4, exactly where the author's own words end, and is kept.
  expect(readableText({text: appendSoundNotice(text), facets}).segments()).toMatchObject([
    {text: '#oud', tag: {tag: 'oud'}},
  ])
})

test('a handle that nobody could be asked about stops the post', async () => {
  // No answer is not the same as no such handle: sending now could turn a real mention into plain
  // words, so the error has to come through.
  const silent = {resolveHandle: () => Promise.reject(new XrpcError(NO_ANSWER, 'NetworkError', ''))}
  await expect(resolveRT(silent, new RichText({text: '@omar.test'}))).rejects.toThrow()
})

/*
 * Checks that what the user does to a post or an account shows at once on views already drawn, and
 * also on views loaded afterwards. The tests draw a hook or a row, send a change through the
 * update functions inside `act`, and read what the hook gives next. A freshly built view with the
 * same uri or did plays the part of a later answer from the network. The query client and the
 * account's own state are shared by the tests, so both are emptied after each one.
 */
import {act, cleanup, render, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {ActorViewerState, ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {PostView} from '@/atproto/lexicon/feed'
import {resetAccountData} from '@/base/account-scope'
import {STALE} from '@/state/queries'
import {queryClient} from '@/state/queries/client'
import '@/state/posts/queries/query'
import {RQKEY} from '@/state/people/queries/profile/query'
import {currentAccount} from '@/state/session/current-account'
import {usePostAuthorShadowFilter} from './author-filter'
import {updatePostShadow, usePostShadow} from './post-shadow'
import {
  showNewFace,
  updateProfileShadow,
  useProfileFace,
  useProfileShadow,
  useProfileStanding,
  useStanding,
  useToldProfile,
} from './profile-shadow'

// Hooks are unmounted before the account's data and the cache are emptied, so nothing that is
// still drawn has to react to the reset.
afterEach(() => {
  vi.useRealTimers()
  cleanup()
  currentAccount.set(undefined)
  resetAccountData()
  queryClient.clear()
})

const author = {did: 'did:plc:a', handle: 'a.test'}
/**
 * Each call gives a new object for the same uri, so fields laid on an earlier object are not found
 * through the new one. There is no `repostCount`, so a first repost has to count up from nothing
 * to 1.
 */
const makePost = (n: number): PostView => ({
  uri: `at://did:plc:a/app.zudi.feed.post/${n}`,
  cid: `c${n}`,
  author,
  record: {},
  indexedAt: '',
  likeCount: 3,
})

/**
 * Counts the draws of all rows together. The test sets it back to 0 after the first draw.
 */
let drawn = 0
/**
 * The hook gives a symbol in place of a post that was deleted, so the type has to be checked
 * before any field is read.
 */
function Row({post}: {post: PostView}) {
  drawn++
  const now = usePostShadow(post)
  return <p>{typeof now === 'symbol' ? 'gone' : `${now.likeCount} ${now.viewer?.like}`}</p>
}

test('a like on one of 2,000 posts redraws one row', () => {
  const posts = Array.from({length: 2000}, (_, n) => makePost(n))
  // The cache and the rows get the very same objects, as shadows are found by the identity of a
  // view and not by its uri.
  queryClient.setQueryData(['posts', 'all'], posts)
  const view = render(posts.map(post => <Row key={post.uri} post={post} />))
  drawn = 0
  act(() => updatePostShadow(queryClient, posts[1234].uri, {likeUri: 'pending'}))
  // The first draw took 2,000 calls and was cleared away, so the 1 is the row that was pressed.
  expect(drawn).toBe(1)
  // The post was loaded with 3 likes, and the pending one makes 4.
  expect(view.container.children[1234].textContent).toBe('4 pending')
})

test('what is on its way shows on a post that is loaded meanwhile', () => {
  const {result, rerender} = renderHook(({post}) => usePostShadow(post) as PostView, {
    initialProps: {post: makePost(1)},
  })
  const pending = {likeUri: 'pending', repostUri: 'pending', bookmarked: true}
  // This post was never put into the query cache: the change is known by its uri alone.
  act(() => updatePostShadow(queryClient, makePost(1).uri, pending))
  // Another object for the same post, on which no fields were laid. What shows on it can only come
  // from the account's own state.
  rerender({post: makePost(1)})
  expect(result.current).toMatchObject({
    likeCount: 4,
    repostCount: 1,
    viewer: {like: 'pending', repost: 'pending', bookmarked: true},
  })
  // Names the repost alone, so the like that is still on its way has to stay.
  act(() => updatePostShadow(queryClient, makePost(1).uri, {repostUri: undefined}))
  rerender({post: makePost(1)})
  expect(result.current.viewer).toMatchObject({like: 'pending', repost: undefined})
})

test('a deleted post stays away when the network sends it once more', () => {
  const post = makePost(5000)
  const view = render(<Row post={post} />)
  act(() => updatePostShadow(queryClient, post.uri, {isDeleted: true}))
  // The new object says nothing of the deletion, so the row has to know it from the account's own
  // state.
  view.rerender(<Row post={makePost(5000)} />)
  expect(view.container.textContent).toBe('gone')
})

/**
 * Without an argument the profile has no `viewer`, like a view that tells nothing about how the
 * two accounts stand to each other.
 */
const makeProfile = (viewer?: ActorViewerState): ProfileViewDetailed => ({
  ...author,
  viewer,
  status: {status: 'app.zudi.actor.status#live', record: {}},
})

/** An account as views show it, which the cache holds. */
function showProfile(profile: ProfileViewDetailed) {
  // The hook is given the same object that lies in the cache, so a change to the cached view is
  // one to the drawn view.
  queryClient.setQueryData(RQKEY(profile.did), profile)
  return renderHook(({profile}) => useProfileShadow(profile), {initialProps: {profile}})
}

test('a field that is there counts even when it is empty', () => {
  const {result} = showProfile(
    makeProfile({following: 'at://f', muted: true, followedBy: 'at://g'}),
  )
  // The key is there with the value undefined, which means "no longer followed". A key that is
  // left out, such as `muted`, means "unchanged".
  act(() => updateProfileShadow(queryClient, author.did, {followingUri: undefined}))
  // `toEqual` passes over keys whose value is undefined, so `following` may be left in the viewer
  // as an empty key.
  expect(result.current.viewer).toEqual({muted: true, followedBy: 'at://g'})
  expect(result.current.status).toBeDefined()
  act(() => updateProfileShadow(queryClient, author.did, {status: undefined}))
  expect(result.current.status).toBeUndefined()
})

test('a face is new with another picture, not with another address of the same one', () => {
  const before = {...makeProfile(), avatar: 'https://images.test/did:plc:a/bafkreia@jpeg'}
  const {result} = showProfile(before)
  // Shows the same account with its picture at another host and gives back the address that is
  // drawn then. The two kinds of address have only the did and the cid in common.
  const tell = (cid: string) => {
    const avatar = `https://own.test/getBlob?did=did:plc:a&cid=${cid}`
    act(() => showNewFace(queryClient, before, {...before, avatar}))
    return result.current.avatar
  }
  // The cid is the one already shown, so the old address stays and the picture need not be loaded
  // again. With "bafkreib" the cid differs and the new address is taken.
  expect(tell('bafkreia')).toBe(before.avatar)
  expect(tell('bafkreib')).toMatch(/bafkreib$/)
})

test('what one service shows already is new to the views of another', () => {
  const old = {...makeProfile(), avatar: 'https://images.test/did:plc:a/bafkreia@jpeg'}
  const {result} = showProfile(old)
  // One service already has picture b while the drawn view still has a. Between `own` and `now`
  // only the address differs, so comparing those two would find nothing new: the drawn view itself
  // has to be compared.
  const own = {...old, avatar: 'https://own.test/bafkreib.jpg'}
  const now = {...old, avatar: 'https://images.test/did:plc:a/bafkreib@jpeg'}
  act(() => showNewFace(queryClient, own, now))
  expect(result.current.avatar).toBe(now.avatar)
})

test('a follow counts among the followers, unless they were counted with it', () => {
  const {result, rerender} = showProfile({...makeProfile(), followersCount: 17})
  const follow = (followingUri?: string) => {
    act(() => updateProfileShadow(queryClient, author.did, {followingUri}))
    return result.current.followersCount
  }
  // From 17, the pending follow makes 18. Its real address replaces "pending" without counting
  // again, and taking the follow back gives 17.
  expect([follow('pending'), follow('at://f'), follow()]).toEqual([18, 18, 17])
  // This view was loaded with the follow, so its 18 already include it. Unfollowing has to give
  // 17, and following again 18 rather than 19.
  rerender({profile: {...makeProfile({following: 'at://f'}), followersCount: 18}})
  expect([follow(), follow('pending')]).toEqual([17, 18])
})

test('what was done about an account holds on a view that does not know of it yet', () => {
  const old = {...makeProfile(), followersCount: 17}
  const {result, rerender} = showProfile(old)
  // Where nothing was done, the hook hands back the loaded object itself and no copy.
  expect(result.current).toBe(old)
  // Each round loads a view that has neither the follow nor the mute. Both have to be laid over it
  // again, and 17 followers become 18 each time.
  for (const followingUri of ['pending', 'at://f']) {
    act(() => updateProfileShadow(queryClient, author.did, {followingUri, muted: true}))
    rerender({profile: {...makeProfile(), followersCount: 17}})
    expect(result.current.viewer).toEqual({following: followingUri, muted: true})
    expect(result.current.followersCount).toBe(18)
  }
  // `muted: false` has to win over a loaded `muted: true`, so a false value counts as something
  // done. The follow from the loop is not named here and holds on.
  act(() => updateProfileShadow(queryClient, author.did, {muted: false, blockingUri: 'pending'}))
  rerender({profile: makeProfile({muted: true})})
  const viewer = {following: 'at://f', muted: false, blocking: 'pending'}
  expect(result.current.viewer).toEqual(viewer)

  // Much later, the account may have been used elsewhere.
  vi.useFakeTimers({now: Date.now() + STALE.HOURS.ONE, toFake: ['Date']})
  // An hour has passed on the clock, so the account's own state no longer counts and the loaded
  // view is shown as it is. Only `Date` is faked; timers go on as usual.
  rerender({profile: makeProfile()})
  expect(result.current.viewer).toBeUndefined()
  // What is done now brings nothing of that back.
  act(() => updateProfileShadow(queryClient, author.did, {muted: true}))
  expect(result.current.viewer).toEqual({muted: true})
})

test('a view that was cached as it was drawn goes on changing', () => {
  const {result} = showProfile(makeProfile())
  act(() => updateProfileShadow(queryClient, author.did, {followingUri: 'at://f'}))
  // A newer answer has taken the place of the view that the drawn one was made of.
  const drawn = result.current
  // Now the cache holds the merged view while the hook still holds the one it was made of. A
  // change found through the merged view has to reach the original too, or the button would stay
  // as it is.
  queryClient.setQueryData(RQKEY(author.did), drawn)
  act(() => updateProfileShadow(queryClient, author.did, {followingUri: undefined}))
  expect(result.current.viewer?.following).toBeUndefined()
})

test('a row whose view is in no cache shows each change, too', () => {
  // Nothing is put into the query cache here, so a search through cached views would not find this
  // profile.
  const {result, rerender} = renderHook(({profile}) => useProfileShadow(profile), {
    initialProps: {profile: makeProfile()},
  })
  const change = (fields: Parameters<typeof updateProfileShadow>[2]) => {
    act(() => updateProfileShadow(queryClient, author.did, fields))
    return result.current.viewer
  }
  expect(change({followingUri: 'pending'})?.following).toBe('pending')
  expect(change({muted: true})?.muted).toBe(true)
  expect(change({blockingUri: 'pending'})?.blocking).toBe('pending')
  // The merged view comes back in as if it had been loaded. The block in it has to give way to the
  // later change and not be taken for the network's word.
  rerender({profile: result.current})
  expect(change({blockingUri: undefined})?.blocking).toBeUndefined()
})

test('a page around a button hears of the press once', () => {
  const profile = {...makeProfile(), followersCount: 17}
  // Wrapping the hook in a mock counts its draws. The first one is cleared before the presses.
  const draw = vi.fn(() => useToldProfile(profile))
  const {result} = renderHook(draw)
  draw.mockClear()
  for (const followingUri of ['pending', 'at://f']) {
    act(() => updateProfileShadow(queryClient, author.did, {followingUri}))
    expect(result.current.followersCount).toBe(18)
  }
  // The press itself changes the count from 17 to 18. When "pending" turns into an address the
  // count stays 18, so the second change must cause no draw.
  expect(draw).toHaveBeenCalledOnce()
})

test.each([useToldProfile, useProfileStanding])(
  'what changed while nobody was shown is there when they come back (%o)',
  useAccount => {
    // The profile is optional so that `rerender({})` can take it away and bring the same object
    // back later.
    const shown: {profile?: ProfileViewDetailed} = {profile: makeProfile()}
    queryClient.setQueryData(RQKEY(author.did), shown.profile)
    const {result, rerender} = renderHook(({profile}) => useAccount(profile)?.viewer?.muted, {
      initialProps: shown,
    })
    const mute = (muted: boolean) =>
      act(() => updateProfileShadow(queryClient, author.did, {muted}))
    mute(true)
    expect(result.current).toBe(true)
    rerender({})
    // Changed while the hook has no profile to listen for. The object that returns is the one it
    // knew as muted, so a result remembered by identity alone would still say true.
    mute(false)
    rerender(shown)
    expect(result.current).toBe(false)
  },
)

test('a follow draws no head of a post, and a new badge does', () => {
  const profile = makeProfile()
  // Reads the status alone, but the mock counts every draw that the hook causes, whatever the
  // reason.
  const draw = vi.fn(() => useProfileFace(profile).status)
  const {result} = renderHook(draw)
  draw.mockClear()
  act(() => updateProfileShadow(queryClient, author.did, {followingUri: 'friend'}))
  expect(draw).not.toHaveBeenCalled()
  act(() => updateProfileShadow(queryClient, author.did, {status: undefined}))
  expect(result.current).toBeUndefined()
})

test('a mute is judged by again after another phone has taken back the one before', () => {
  vi.useFakeTimers()
  const {result} = renderHook(useStanding)
  // Tells whether the mute gave the hook a new result. Comparing by identity is enough, as the
  // result is replaced when there is something to judge anew.
  const mute = () => {
    const before = result.current
    act(() => updateProfileShadow(queryClient, author.did, {muted: true}))
    return result.current !== before
  }
  // The first mute is news, while the second repeats what is already known and changes nothing.
  expect([mute(), mute()]).toEqual([true, false])
  // After five minutes the earlier mute is no longer relied on, as it may have been undone
  // elsewhere. The same mute then counts as a new one.
  vi.advanceTimersByTime(STALE.MINUTES.FIVE)
  expect(mute()).toBe(true)
})

test('grids leave out the authors that are blocked or muted, and take them back', () => {
  // Copies the author on each call, so accounts have to be matched by did and not by object.
  const pagesNow = () => [{slices: [{items: [{post: {author: {...author}}}]}]}]
  const {result, rerender} = renderHook(({pages}) => usePostAuthorShadowFilter(pages), {
    initialProps: {pages: pagesNow()},
  })
  const change = (fields: Parameters<typeof updateProfileShadow>[2]) => {
    act(() => updateProfileShadow(queryClient, author.did, fields))
    return result.current
  }
  expect(result.current).toEqual([])
  expect(change({blockingUri: 'pending'})).toEqual([author.did])
  // An unfollow says nothing about the block, so the author stays out.
  expect(change({followingUri: undefined})).toEqual([author.did])
  expect(change({blockingUri: undefined})).toEqual([])
  expect(change({muted: true})).toEqual([author.did])
  expect(change({muted: false})).toEqual([])

  change({muted: true})
  // A grid that opens after the mute has heard no change, so it has to begin with what is already
  // known.
  const reopened = renderHook(() => usePostAuthorShadowFilter(pagesNow()))
  expect(reopened.result.current).toEqual([author.did])
  // On the page of one author that author is let through, or a muted account's own page would be
  // empty.
  const onTheirPage = renderHook(() => usePostAuthorShadowFilter(pagesNow(), author.did))
  expect(onTheirPage.result.current).toEqual([])
  // `void` keeps `act` from being handed whatever the reset returns and waiting for it.
  act(() => void resetAccountData())
  rerender({pages: pagesNow()})
  expect(result.current).toEqual([])
})

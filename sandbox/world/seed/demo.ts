/*
 * Gives the demo account its own past, partly as public records in the repositories and partly as
 * private state and preferences. It looks posts up by their draft names and rewrites a profile
 * that is already there, so accounts and posts have to be seeded first.
 */
import {DISCOVER_FEED, didOf, HANDS_FEED, LABELER_DID, VIDEO_FEED} from '../identities'
import {tidAt} from '../ids'
import type {World} from '../world'

const HOUR = 3600_000

/** What the demo account did before it is opened: feeds, saved posts, a mute, a block, news. */
export function seedDemo(world: World, posts: Map<string, string>) {
  const amina = didOf('amina')
  const account = world.accounts.get(amina)
  account?.preferences.push(
    {
      $type: 'app.zudi.actor.defs#savedFeedsPrefV2',
      items: [
        {id: 'following', type: 'timeline', value: 'following', pinned: true},
        {id: 'discover', type: 'feed', value: DISCOVER_FEED, pinned: true},
        {id: 'video', type: 'feed', value: VIDEO_FEED, pinned: true},
        {id: 'hands', type: 'feed', value: HANDS_FEED, pinned: false},
      ],
    },
    {$type: 'app.zudi.actor.defs#labelersPref', labelers: [{did: LABELER_DID}]},
    {$type: 'app.zudi.actor.defs#interestsPref', tags: ['food', 'art', 'books']},
  )

  // One block in each direction: Amina blocks one account and is blocked by another.
  block(world, amina, didOf('deals'))
  block(world, didOf('igor'), amina)
  const declaration = {$type: 'chat.zudi.actor.declaration', allowIncoming: 'none'}
  world.repos.put(didOf('clara'), declaration.$type, 'self', declaration)
  const mine = world.network.privateOf(amina)
  mine.mutes.set(didOf('brahim'), new Date().toISOString())
  // A name that no seeded post carries is passed over, so a renamed draft quietly loses its
  // bookmark.
  for (const name of ['cookbook', 'chess', 'question']) {
    const uri = posts.get(name)
    if (uri) mine.bookmarks.set(uri, new Date().toISOString())
  }
  mine.subscriptions.set(didOf('leila'), {post: true, reply: false})
  mine.subscriptions.set(didOf('soukaina'), {post: true, reply: true})
  // Half an hour ago, so news from 0.1 hours ago is later than this and news from 3 hours ago is
  // earlier.
  mine.seenAt = new Date(Date.now() - HOUR / 2).toISOString()

  const pinned = posts.get('glaze')
  const profile = world.repos.get(`at://${amina}/app.zudi.actor.profile/self`)
  const post = pinned && world.repos.get(pinned)
  if (profile && post) {
    const pinnedPost = {uri: post.uri, cid: post.cid}
    // `put` replaces the whole record, so the old value is spread in first. Without it the name,
    // pictures and creation date would be lost.
    world.repos.put(amina, 'app.zudi.actor.profile', 'self', {...profile.value, pinnedPost})
  }
}

function block(world: World, did: string, subject: string) {
  const createdAt = new Date().toISOString()
  const value = {$type: 'app.zudi.graph.block', subject, createdAt}
  world.repos.put(did, 'app.zudi.graph.block', tidAt(Date.now()), value)
}

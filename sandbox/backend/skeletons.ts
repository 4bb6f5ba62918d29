import {trendsFor} from '../appview/discovery'
import {feedEntries} from '../appview/generators'
import {searchPosts} from '../appview/search'
import {generatorAt} from '../appview/things'
import {Viewer} from '../appview/viewer'
import {Fields} from '../http/fields'
import {type Call, type Family, open} from '../http/xrpc'
import {didOf} from '../world/identities'
import {pageBy} from '../world/paging'
import {PEOPLE} from '../world/people'
import type {Stored} from '../world/repos'

/** Feeds as lists of addresses, which the app fills with posts itself. No credentials. */
const skeleton = (call: Call, posts: Stored<unknown>[]) => {
  const page = pageBy(posts, call.input, ({uri}) => uri, 30)
  return {feed: page.items.map(({uri}) => ({post: uri})), cursor: page.cursor}
}

const reader = (call: Call) =>
  new Viewer(call.world, call.service, call.input.textOr('requesterDid', ''), false)

const getFeedSkeleton = open(call => {
  const viewer = reader(call)
  const {rkey} = generatorAt(viewer, call.input.text('feed'))
  return skeleton(
    call,
    feedEntries(viewer, rkey).map(({post}) => post),
  )
})

const getInterestFeedSkeleton = open(call => {
  const viewer = reader(call)
  const dids = call.input.texts('dids')
  const interest = call.input.text('interest')
  const keywords = call.input.has('keywords') ? call.input.texts('keywords') : [interest]
  const found = new Set(
    keywords.flatMap(q => searchPosts(viewer, new Fields({q}, message => new Error(message)))),
  )
  return skeleton(
    call,
    [...found].filter(post => !post.value.reply && (!dids.length || dids.includes(post.did))),
  )
})

const isArabic = (text: string) => /[\u0600-\u06ff]/.test(text)

/** Topics to read about now, and others that might be of interest: Arabic ones for who reads that. */
const getTrendingTopics = open(call => {
  const readsArabic = call.input.textOr('lang', '') === 'ar'
  const all = trendsFor(reader(call), 25)
    .filter(({topic}) => !readsArabic || isArabic(topic))
    .map(one => ({...one, link: `/topic/${encodeURIComponent(one.topic)}`}))
  const limit = call.input.limit(14)
  return {topics: all.slice(0, limit), suggested: all.slice(limit)}
})

/** Whom the app recommends: everybody with a shop. */
const getPinnedAccounts = open(() => ({
  dids: PEOPLE.filter(({shop}) => shop).map(({name}) => didOf(name)),
}))

export const skeletons: Family = {
  'app.mirvak.feed.getPinnedAccounts': getPinnedAccounts,
  'app.zudi.feed.getTrendingTopics': getTrendingTopics,
  'app.zudi.feed.getFeedSkeleton': getFeedSkeleton,
  'app.mirvak.feed.getInterestFeedSkeleton': getInterestFeedSkeleton,
  'app.mirvak.feed.getContentMode': open(() => ({mode: 'mix'})),
}

import {useQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {FeedViewPost, PostView} from '@/atproto/lexicon/feed'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'
import {newsroomName, newsroomsOf} from './accounts'

const ROOT = 'island-news'
const EACH = 20
const LIVE_EVERY_MS = 120_000

export interface NewsItem {
  uri: string
  did: string
  handle: string
  name: string
  avatar?: string
  headline: string
  /** A stranger's address: `useOpenLink` opens it. */
  link?: string
  at: string
  post: PostView
}

interface Card {
  $type?: string
  external?: {uri?: string; title?: string}
}

const EXTERNAL = 'app.zudi.embed.external#view'

function cardOf(embed: unknown) {
  const {$type, external, media} = (embed ?? {}) as Card & {media?: Card}
  if ($type === EXTERNAL) return external
  return media?.$type === EXTERNAL ? media.external : undefined
}

/** A post as a line of news. What was only passed on is none, nor is a post that says nothing. */
export function toNews({post, reason}: Partial<FeedViewPost>): NewsItem | undefined {
  if (!post || reason) return
  const {uri, author, embed, indexedAt} = post
  const record = post.record as {text?: string; createdAt?: string}
  const card = cardOf(embed)
  const headline = (card?.title || record.text || '').trim()
  if (!headline) return
  const {did, handle, displayName, avatar} = author
  return {
    uri,
    did,
    handle,
    avatar,
    headline,
    post,
    name: newsroomName(handle) ?? (displayName || handle),
    link: card?.uri,
    at: record.createdAt || indexedAt,
  }
}

const instant = ({at}: NewsItem) => Date.parse(at) || 0

/** The latest of several newsrooms, the newest first. Only when none can be read is that a failure. */
async function readNews(agent: Agent, accounts: readonly string[]): Promise<NewsItem[]> {
  const answers = await Promise.allSettled(
    accounts.map(actor => agent.call('app.zudi.feed.getAuthorFeed', {actor, limit: EACH})),
  )
  const failure = answers.find(answer => answer.status === 'rejected')
  if (failure && answers.every(({status}) => status === 'rejected')) throw failure.reason
  return answers
    .flatMap(answer => (answer.status === 'fulfilled' ? answer.value.data.feed : []))
    .flatMap(item => toNews(item) ?? [])
    .sort((one, other) => instant(other) - instant(one))
}

/** The news in the app's language. */
export function useNewsQuery({live = false, enabled = true} = {}) {
  const agent = useAgent()
  const language = resolveAppLanguageCode()
  return useQuery({
    queryKey: [ROOT, language],
    queryFn: () => readNews(agent, newsroomsOf(language)),
    enabled,
    staleTime: STALE.MINUTES.ONE,
    refetchInterval: live && LIVE_EVERY_MS,
    retry: 1,
  })
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(
  function* (queryClient) {
    for (const news of cachedData<NewsItem[]>(queryClient, ROOT)) {
      for (const {post} of news) yield post
    }
  },
)

/*
 * Builds the view of a post from its record, for the time when the network can't show it yet. A
 * post of the current account is put together from its record and the account's profile; another's
 * goes to `fetchMirvakPdsPostView`. A quote that couldn't be found is then filled in from the
 * cached links.
 */
import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import type {Profile} from '@/atproto/lexicon/actor'
import type {PostView} from '@/atproto/lexicon/feed'
import {fixForeignBlobs} from '@/lib/api/mirvak/blobHosts'
import {recordToPostView} from '@/lib/api/mirvak/pds-posts'
import {fetchMirvakPdsPostView} from '@/lib/api/mirvak/pdsFallback'
import {createEmbedViewRecordFromPost} from '@/lib/api/mirvak/quote-view'
import type {ResolvedLink} from '@/lib/api/resolve'
import {cachedData} from '@/state/cache/finders'
import {RQKEY_LINK} from '@/state/queries/resolve-link'
import {currentAccount} from '@/state/session/current-account'

/** A post of the current account, from the server that has just taken it. */
export async function postFromRecord(
  queryClient: QueryClient,
  agent: Agent,
  uri: string,
): Promise<PostView | undefined> {
  const account = currentAccount.get()
  const {host: repo, rkey} = new AtUri(uri)
  // The address must name the account by its DID; one with a handle, or a call while signed out,
  // takes this way too.
  if (account?.did !== repo) return fetchMirvakPdsPostView(uri)
  const place = {repo, collection: 'app.zudi.actor.profile', rkey: 'self'}
  // The two requests run side by side. A missing profile is tolerated and becomes undefined, but a
  // failure to get the post rejects the whole call.
  const [post, profile] = await Promise.all([
    agent.getPost({repo, rkey}),
    agent.call('com.atproto.repo.getRecord', place).then(
      ({data}) => data.value as Profile,
      () => undefined,
    ),
  ])
  const view = await recordToPostView(post, {did: repo, handle: account.handle, profile})
  fixForeignBlobs(view)
  return withKnownQuote(queryClient, view)
}

/** What a post quotes may live elsewhere. It was looked up as the post was written. */
function withKnownQuote(queryClient: QueryClient, view: PostView): PostView {
  const {embed} = view
  // A quote beside media lies one level deeper than a plain one; both end up as the same kind of
  // object here.
  const quote =
    embed?.$type === 'app.zudi.embed.recordWithMedia#view'
      ? embed.record
      : embed?.$type === 'app.zudi.embed.record#view'
        ? embed
        : undefined
  if (quote?.record.$type !== 'app.zudi.embed.record#viewNotFound') return view
  for (const link of cachedData<ResolvedLink>(queryClient, RQKEY_LINK('')[0]!)) {
    if (link.type !== 'record' || link.kind !== 'post' || link.view.uri !== quote.record.uri)
      continue
    // `quote` is part of `view`, so this assignment changes the view that is returned below.
    quote.record = createEmbedViewRecordFromPost(link.view)
    break
  }
  return view
}

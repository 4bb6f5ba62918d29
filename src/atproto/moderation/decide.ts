/*
 * Collects what speaks against showing a profile, post, notification, feed or list to this reader.
 * Causes come from labels, from blocks and mutes, from hidden posts and from muted words.
 * Everything with an author passes through `moderateContent`, which joins the causes of the
 * content with those of the account found by `moderateProfile`. A quoted post gets a decision of
 * its own, marked as quoted and merged into that of the outer post. Nothing is hidden here: the
 * resulting `ModerationDecision` is asked later, for each place of display.
 */
import type {AnyProfileView} from '../lexicon/actor'
import type {EmbeddedRecordView, EmbedView, MediaView} from '../lexicon/embed'
import type {GeneratorView, Post, PostView} from '../lexicon/feed'
import type {ListView, ListViewBasic} from '../lexicon/graph'
import type {Label} from '../lexicon/label'
import type {Notification} from '../lexicon/notification'
import {isType} from '../lexicon/types'
import {judgeLabel, ModerationDecision} from './decision'
import {matchMutedWords} from './muted-words'
import type {LabelTarget, ModerationCause, ModerationOpts} from './types'

/**
 * Just the fields that are judged, so that a blocked author or a bare DID can be passed as well as
 * a full profile.
 */
type Profile = Pick<AnyProfileView, 'did' | 'viewer' | 'labels'>

export function moderateProfile(profile: Profile, opts: ModerationOpts) {
  const isMe = profile.did === opts.userDid
  // Blocks and mutes are read from the profile that `standing` gives, if it gives one; labels are
  // still read from the profile passed in.
  const current = opts.standing?.currentProfile(profile as AnyProfileView) ?? profile
  // Readers have no block or mute against themselves, but labels on their own account are still
  // judged below.
  const causes = isMe ? [] : judgeRelation(current)
  for (const label of profile.labels ?? []) {
    // Labels go in one at a time because the target differs: one on the profile record touches the
    // profile only, one on the bare DID the whole account.
    causes.push(...judge([label], targetOf(label), profile.did, opts))
  }
  return new ModerationDecision(profile.did, isMe, causes)
}

/** Who wants to be seen by signed-in readers only says so on the profile, and means the account. */
const targetOf = ({uri, val}: Label): LabelTarget =>
  uri.endsWith('/app.zudi.actor.profile/self') && val !== '!no-unauthenticated'
    ? 'profile'
    : 'account'

export function moderatePost(post: PostView, opts: ModerationOpts) {
  const {quote, media} = splitEmbed(post.embed)
  // Hidden posts and muted words found in the quote are causes of the outer post itself, not
  // marked as quoted, so they can cover the whole post.
  return moderateContent(post.author, post.labels, opts, [
    ...judgeHidden([post.uri, quote && 'uri' in quote ? quote.uri : ''], opts),
    ...judgeWords(post, quote, media, opts),
  ]).with(quote && moderateQuote(quote, opts))
}

export function moderateNotification(notification: Notification, opts: ModerationOpts) {
  return moderateContent(notification.author, notification.labels, opts)
}

export function moderateFeedGenerator(feed: GeneratorView, opts: ModerationOpts) {
  return moderateContent(feed.creator, feed.labels, opts)
}

export function moderateUserList(list: ListView | ListViewBasic, opts: ModerationOpts) {
  const creator = 'creator' in list ? list.creator : {did: list.uri.split('/')[2] ?? ''}
  return moderateContent(creator, list.labels, opts)
}

function moderateContent(
  author: Profile,
  labels: Label[] | undefined,
  opts: ModerationOpts,
  causes: ModerationCause[] = [],
) {
  const byAuthor = moderateProfile(author, opts)
  // The content's own causes stand before the author's. `ui` keeps this order for alerts and
  // informs, which it does not sort.
  const onContent = [...judge(labels ?? [], 'content', author.did, opts), ...causes]
  return new ModerationDecision(author.did, byAuthor.isMe, onContent).with(byAuthor)
}

/** A quoted post that is held back still tells who stands against whom. */
function moderateQuote(quote: EmbeddedRecordView, opts: ModerationOpts) {
  if (quote.$type === 'app.zudi.embed.record#viewRecord') {
    return moderateContent(quote.author, quote.labels, opts).quoted()
  }
  // Other kinds of quote, such as one not found, have no author to judge; `with` skips the
  // undefined result.
  if (quote.$type !== 'app.zudi.embed.record#viewBlocked') return
  const {did, viewer} = quote.author
  const known = judgeRelation({did, viewer})
  // If nothing stands between the reader and this author, the block must be someone else's, so a
  // cause is still needed to explain the missing post.
  const causes = known.length ? known : [cause('block-other', 4)]
  return new ModerationDecision(did, did === opts.userDid, causes).quoted()
}

function judge(labels: Label[], target: LabelTarget, did: string, opts: ModerationOpts) {
  // A label without effect gives undefined, which becomes an empty list and drops out.
  return labels.flatMap(label => judgeLabel(label, target, did, opts) ?? [])
}

type PlainType = 'blocking' | 'blocked-by' | 'block-other' | 'muted' | 'hidden'

/**
 * A lower priority is graver: a block by the reader (3) comes before a mute (6).
 */
function cause(type: PlainType, priority: number, list?: ListViewBasic): ModerationCause {
  return {type, priority, source: list ? {type: 'list', list} : {type: 'user'}}
}

function judgeRelation({viewer}: Profile): ModerationCause[] {
  const causes: ModerationCause[] = []
  // Blocking and being blocked can both hold and then give two causes. If the reader blocks both
  // directly and through a list, the list is named as the source.
  if (viewer?.blocking || viewer?.blockingByList) {
    causes.push(cause('blocking', 3, viewer.blockingByList))
  }
  if (viewer?.blockedBy) causes.push(cause('blocked-by', 4))
  if (viewer?.muted || viewer?.mutedByList) causes.push(cause('muted', 6, viewer.mutedByList))
  return causes
}

function judgeHidden(uris: string[], {prefs}: ModerationOpts) {
  // One cause is enough, even when both the post and its quote are hidden.
  return uris.some(uri => prefs.hiddenPosts.includes(uri)) ? [cause('hidden', 6)] : []
}

/** Muted words are looked for in all that a reader sees of a post, the quoted post included. */
function judgeWords(
  post: PostView,
  quote: EmbeddedRecordView | undefined,
  media: MediaView | undefined,
  {userDid, prefs: {mutedWords}}: ModerationOpts,
): ModerationCause[] {
  if (!mutedWords.length || post.author.did === userDid) return []
  const actor = post.author
  // A set, so that a match met again in another text is listed once.
  const found = new Set(
    matchAll(post.record, media).flatMap(part => matchMutedWords({...part, mutedWords, actor})),
  )
  // The reader's own words are exempt when quoted by others too.
  if (quote?.$type === 'app.zudi.embed.record#viewRecord' && quote.author.did !== userDid) {
    // Only the media of the quote's first embed are searched; a quote inside the quote is not
    // followed.
    const inside = splitEmbed(quote.embeds?.[0]).media
    for (const part of matchAll(quote.value, inside)) {
      // The match is given the author of the text at hand, here the quoted one, not the one
      // quoting.
      for (const word of matchMutedWords({...part, mutedWords, actor: quote.author})) {
        found.add(word)
      }
    }
  }
  if (!found.size) return []
  return [{type: 'mute-word', source: {type: 'user'}, priority: 6, matches: [...found]}]
}

/** The texts of a post: its own, those of its pictures, and those of its link card. */
function matchAll(record: unknown, media: MediaView | undefined) {
  const parts: {text: string; facets?: Post['facets']; outlineTags?: string[]}[] = []
  // The record arrives untyped. If it is no post, it adds no text, but the media below still
  // count.
  if (isType(record, 'app.zudi.feed.post')) {
    parts.push({text: record.text, facets: record.facets, outlineTags: record.tags})
  }
  if (media?.$type === 'app.zudi.embed.images#view') {
    parts.push(...media.images.map(({alt}) => ({text: alt})))
  } else if (media?.$type === 'app.zudi.embed.video#view') {
    parts.push({text: media.alt ?? ''})
  } else if (media?.$type === 'app.zudi.embed.external#view') {
    parts.push({text: media.external.title}, {text: media.external.description})
  }
  return parts
}

function splitEmbed(embed: EmbedView | undefined): {quote?: EmbeddedRecordView; media?: MediaView} {
  if (!embed) return {}
  if (embed.$type === 'app.zudi.embed.record#view') return {quote: embed.record}
  if (embed.$type === 'app.zudi.embed.recordWithMedia#view') {
    // With media the quote lies one level deeper than in a plain quote.
    return {quote: embed.record.record, media: embed.media}
  }
  return {media: embed}
}

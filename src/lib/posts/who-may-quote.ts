import type {EmbedView} from '@/atproto/lexicon/embed'
import type {Postgate, PostgateRule, PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {validate} from '@/atproto/lexicon/validate'
import {createEmbedViewRecordFromPost} from '@/lib/api/mirvak/quote-view'

/** The gate as its author wrote it, if it can be read. */
export function readPostgate(value: unknown): Postgate | undefined {
  const result = validate('app.zudi.feed.postgate', value)
  return result.success ? result.value : undefined
}

export function createPostgateRecord({
  post,
  embeddingRules = [],
  detachedEmbeddingUris = [],
}: Partial<Postgate> & Pick<Postgate, 'post'>): Postgate {
  return {
    $type: 'app.zudi.feed.postgate',
    createdAt: new Date().toISOString(),
    post,
    embeddingRules,
    detachedEmbeddingUris,
  }
}

/** The gate with more rules, or more quotes detached. */
export function mergePostgateRecords(
  gate: Postgate,
  {embeddingRules = [], detachedEmbeddingUris = []}: Partial<Postgate>,
): Postgate {
  const detached = [...(gate.detachedEmbeddingUris ?? []), ...detachedEmbeddingUris]
  return {
    ...gate,
    embeddingRules: [...(gate.embeddingRules ?? []), ...embeddingRules],
    detachedEmbeddingUris: [...new Set(detached)],
  }
}

export const mirvakEmbeddingRules = {
  disableStitchRule: {$type: 'app.mirvak.feed.postgate#disableStitchRule'},
  disableDuetRule: {$type: 'app.mirvak.feed.postgate#disableDuetRule'},
} as const

/** Nobody may quote the post. */
export const DISABLE_RULE = {$type: 'app.zudi.feed.postgate#disableRule'} as const

type Rules = readonly PostgateRule[] | undefined
const lacks = (rules: Rules = [], {$type}: PostgateRule) => rules.every(one => one.$type !== $type)

export const isQuoteAllowed = (rules: Rules) => lacks(rules, DISABLE_RULE)
export const isStitchAllowed = (rules: Rules) =>
  lacks(rules, mirvakEmbeddingRules.disableStitchRule)
/** For videos side by side; the app's own road is the stitch. */
export const isDuetAllowed = (rules: Rules) => lacks(rules, mirvakEmbeddingRules.disableDuetRule)

/** The rules with one of the disabling ones taken away, or there once, at the end. */
export function toggleEmbeddingRule(
  rules: Rules,
  rule: PostgateRule,
  allow: boolean,
): PostgateRule[] {
  const others = (rules ?? []).filter(({$type}) => $type !== rule.$type)
  return allow ? others : [...others, rule]
}

type Quoting = {post: PostView} & (
  | {detached: true; quoteUri: string}
  | {detached: false; quote: PostView}
)

/** What a post shows in the place of its quote. Its own pictures stay. */
export function createMaybeDetachedQuoteEmbed({post, ...quote}: Quoting): EmbedView {
  const record = {
    $type: 'app.zudi.embed.record#view' as const,
    record: quote.detached
      ? {
          $type: 'app.zudi.embed.record#viewDetached' as const,
          uri: quote.quoteUri,
          detached: true as const,
        }
      : createEmbedViewRecordFromPost(quote.quote),
  }
  return isType(post.embed, 'app.zudi.embed.recordWithMedia#view')
    ? {...post.embed, record}
    : record
}

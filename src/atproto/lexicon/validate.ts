/*
 * Checks values of unknown origin against the rules of their `$type` before the rest of the
 * program treats them as typed data. Small checks from `schema` are combined from the bottom up:
 * references and blobs first, then facets and embeds, then whole records in the `checks` table.
 * `validate` is the way in: it compares the `$type`, runs the matching entry of the table, and
 * turns the outcome into a success or an error. The shared pieces are constants used by several
 * entries, so a change to one of them changes each kind built on it.
 */
import type * as Actor from './actor'
import type * as Chat from './chat'
import type * as Embed from './embed'
import type * as Feed from './feed'
import type * as Graph from './graph'
import type {Label, SelfLabels} from './label'
import type {LabelerService} from './labeler'
import type {BlobRef, StrongRef} from './repo'
import type {Facet, FacetLink, FacetMention, FacetTag} from './richtext'
import {
  anything,
  atUri,
  type Check,
  cid,
  dateTime,
  did,
  flag,
  handle,
  integer,
  language,
  list,
  optional,
  record,
  text,
  union,
  uri,
} from './schema'
import type {OfType, TypeName} from './types'

/**
 * Both fields are required, so a reference names a record and also the exact version of it. Likes,
 * reposts, reply parents, quotes and pinned posts are all held to this.
 */
const strongRef = record<StrongRef>({uri: atUri, cid})
const link = record<BlobRef['ref']>({$link: cid})
/**
 * Only the description of an upload is checked here: its reference, type and size. The bytes
 * themselves are not at hand.
 */
const blob = record<BlobRef>({ref: link, mimeType: text(), size: integer()})
const selfLabels = record<SelfLabels>({values: list(record({val: text({bytes: 128})}), 10)})

/**
 * Each field is checked on its own, so the two offsets are not compared with each other or with
 * the length of the post's text.
 */
const facet = record<Facet>({
  index: record<Facet['index']>({byteStart: integer(), byteEnd: integer()}),
  features: list(
    union({
      'app.zudi.richtext.facet#mention': record<FacetMention>({did}),
      'app.zudi.richtext.facet#link': record<FacetLink>({uri}),
      'app.zudi.richtext.facet#tag': record<FacetTag>({tag: text({bytes: 640, graphemes: 64})}),
    }),
  ),
})

/**
 * Already wrapped in `optional`, so images and videos use it as it is. If the ratio is there, it
 * needs both width and height.
 */
const aspectRatio = optional(record<Embed.AspectRatio>({width: integer(1), height: integer(1)}))
/**
 * `alt` is not optional: a picture without a description must still carry the field. For video the
 * field may be left out.
 */
const images = record<Embed.ImagesEmbed>({
  images: list(record({image: blob, alt: text(), aspectRatio}), 4),
})
const video = record<Embed.VideoEmbed>({
  video: blob,
  captions: optional(list(record({lang: language, file: blob}), 20)),
  alt: optional(text({bytes: 10000, graphemes: 1000})),
  aspectRatio,
  presentation: optional(text()),
})
const external = record<Embed.ExternalEmbed>({
  external: record<Embed.ExternalEmbed['external']>({
    uri,
    title: text(),
    description: text(),
    thumb: optional(blob),
  }),
})
const quote = record<Embed.RecordEmbed>({record: strongRef})
/**
 * Used twice in `embed`: spread as embeds of their own, and as what may accompany a quote. A kind
 * added here is thereby accepted in both places.
 */
const media = {
  'app.zudi.embed.images': images,
  'app.zudi.embed.video': video,
  'app.zudi.embed.external': external,
}
/**
 * With media, the quote sits one level deeper, because `quote` is itself an embed: the address is
 * at `embed.record.record.uri`, against `embed.record.uri` for a plain quote. The media part takes
 * only the kinds in `media`, so such embeds do not nest.
 */
const embed = union({
  ...media,
  'app.zudi.embed.record': quote,
  'app.zudi.embed.recordWithMedia': record<Embed.RecordWithMediaEmbed>({
    record: quote,
    media: union(media),
  }),
})

/**
 * No kind of rule is spelled out, so what becomes of a rule is left wholly to `union`. The
 * postgate record and the stored preference share this check, which keeps a saved default within
 * the limits of the record made from it.
 */
const postRule = list(union({}), 5)
/**
 * Of the thread rules only the list rule has a field to check, so it is the only one named. It is
 * shared by the threadgate record and the stored preference, for the same reason as `postRule`.
 */
const threadRules = list(
  union({'app.zudi.feed.threadgate#listRule': record<{list: string}>({list: atUri})}),
  5,
)

/**
 * Fields marked `anything` are not looked into, so their types are taken on faith after
 * validation. Of each label only the source, subject and value are checked; a reader of its other
 * fields can't rely on this check.
 */
const profileFields = {
  did,
  handle,
  displayName: optional(text({bytes: 640, graphemes: 64})),
  pronouns: optional(text()),
  avatar: optional(uri),
  associated: optional(anything),
  viewer: optional(anything),
  labels: optional(list(record<Pick<Label, 'src' | 'uri' | 'val'>>({src: did, uri, val: text()}))),
  createdAt: optional(dateTime),
  verification: optional(anything),
  status: optional(anything),
}
const profileViewBasic = record<Actor.ProfileViewBasic>(profileFields)
/**
 * The labels of a list are not looked into here, unlike those of a profile, where source, subject
 * and value are checked.
 */
const listViewBasic = record<Graph.ListViewBasic>({
  uri: atUri,
  cid: text(),
  name: text({bytes: 640, graphemes: 64}),
  purpose: text(),
  avatar: optional(uri),
  listItemCount: optional(integer()),
  labels: optional(list(anything)),
  viewer: optional(anything),
  indexedAt: optional(dateTime),
})

/**
 * `satisfies` rejects a key that is no known `$type`, yet keeps the exact keys, from which
 * `ValidatedType` is made. A new entry is therefore all that `validate` needs to accept another
 * kind. Where a text has both limits, each binds alone: 121 family emoji of 25 bytes are well
 * under 300 graphemes, but their 3025 bytes are over 3000.
 */
const checks = {
  'app.zudi.feed.post': record<Feed.Post>({
    text: text({bytes: 3000, graphemes: 300}),
    facets: optional(list(facet)),
    reply: optional(record<Feed.ReplyRef>({root: strongRef, parent: strongRef})),
    embed: optional(embed),
    langs: optional(list(language, 3)),
    labels: optional(selfLabels),
    tags: optional(list(text({bytes: 640, graphemes: 64}), 8)),
    createdAt: dateTime,
  }),
  'app.zudi.feed.like': record<Feed.Like>({
    subject: strongRef,
    via: optional(strongRef),
    createdAt: dateTime,
  }),
  'app.zudi.feed.repost': record<Feed.Repost>({
    subject: strongRef,
    via: optional(strongRef),
    createdAt: dateTime,
  }),
  'app.zudi.feed.threadgate': record<Feed.Threadgate>({
    post: atUri,
    allow: optional(threadRules),
    hiddenReplies: optional(list(atUri, 300)),
    createdAt: dateTime,
  }),
  'app.zudi.feed.postgate': record<Feed.Postgate>({
    post: atUri,
    detachedEmbeddingUris: optional(list(atUri, 50)),
    embeddingRules: optional(postRule),
    createdAt: dateTime,
  }),
  'app.zudi.feed.generator': record<Feed.Generator>({
    did,
    displayName: text({bytes: 240, graphemes: 24}),
    description: optional(text({bytes: 3000, graphemes: 300})),
    descriptionFacets: optional(list(facet)),
    avatar: optional(blob),
    acceptsInteractions: optional(flag),
    labels: optional(selfLabels),
    contentMode: optional(text()),
    createdAt: dateTime,
  }),
  'app.zudi.graph.follow': record<Graph.Follow>({
    subject: did,
    via: optional(strongRef),
    createdAt: dateTime,
  }),
  'app.zudi.graph.block': record<Graph.Block>({subject: did, createdAt: dateTime}),
  'app.zudi.graph.list': record<Graph.List>({
    purpose: text(),
    name: text({bytes: 640, graphemes: 64}),
    description: optional(text({bytes: 3000, graphemes: 300})),
    descriptionFacets: optional(list(facet)),
    avatar: optional(blob),
    labels: optional(selfLabels),
    createdAt: dateTime,
  }),
  'app.zudi.graph.listitem': record<Graph.ListItem>({
    subject: did,
    list: atUri,
    createdAt: dateTime,
  }),
  'app.zudi.graph.listblock': record<Graph.ListBlock>({subject: atUri, createdAt: dateTime}),
  'app.zudi.graph.starterpack': record<Graph.StarterPack>({
    name: text({bytes: 500, graphemes: 50}),
    description: optional(text({bytes: 3000, graphemes: 300})),
    descriptionFacets: optional(list(facet)),
    list: atUri,
    feeds: optional(list(record<{uri: string}>({uri: atUri}), 3)),
    createdAt: dateTime,
  }),
  'app.zudi.graph.verification': record<Graph.Verification>({
    subject: did,
    handle,
    displayName: text(),
    createdAt: dateTime,
  }),
  'app.zudi.actor.profile': record<Actor.Profile>({
    displayName: optional(text({bytes: 640, graphemes: 64})),
    description: optional(text({bytes: 2560, graphemes: 256})),
    pronouns: optional(text({bytes: 200, graphemes: 20})),
    website: optional(uri),
    avatar: optional(blob),
    banner: optional(blob),
    labels: optional(selfLabels),
    joinedViaStarterPack: optional(strongRef),
    pinnedPost: optional(strongRef),
    createdAt: optional(dateTime),
  }),
  'app.zudi.actor.status': record<Actor.Status>({
    status: text(),
    embed: optional(union({'app.zudi.embed.external': external})),
    durationMinutes: optional(integer(1)),
    createdAt: dateTime,
  }),
  'app.zudi.labeler.service': record<LabelerService>({
    policies: record<Pick<LabelerService['policies'], 'labelValues'>>({labelValues: list(text())}),
    labels: optional(selfLabels),
    reasonTypes: optional(list(text())),
    subjectTypes: optional(list(text())),
    subjectCollections: optional(list(text())),
    createdAt: dateTime,
  }),
  'chat.zudi.actor.declaration': record<Chat.ChatDeclaration>({allowIncoming: text()}),
  'app.zudi.graph.defs#starterPackView': record<Graph.StarterPackView>({
    uri: atUri,
    cid,
    record: anything,
    creator: profileViewBasic,
    list: optional(listViewBasic),
    listItemsSample: optional(
      list(record<Graph.ListItemView>({uri: atUri, subject: profileViewBasic}), 12),
    ),
    feeds: optional(list(anything, 3)),
    joinedWeekCount: optional(integer()),
    joinedAllTimeCount: optional(integer()),
    labels: optional(list(anything)),
    indexedAt: dateTime,
  }),
  'app.zudi.actor.defs#zudiAppProgressGuide': record<Actor.ProgressGuide>({
    guide: text({bytes: 100}),
  }),
  'app.zudi.actor.defs#nux': record<Actor.Nux>({
    id: text({bytes: 100}),
    completed: flag,
    data: optional(text({bytes: 3000, graphemes: 300})),
    expiresAt: optional(dateTime),
  }),
  'app.zudi.actor.defs#verificationPrefs': record<Actor.VerificationPrefs>({hideBadges: flag}),
  'app.zudi.actor.defs#postInteractionSettingsPref': record<Actor.PostInteractionSettingsPref>({
    threadgateAllowRules: optional(threadRules),
    postgateEmbeddingRules: optional(postRule),
  }),
} satisfies Partial<Record<TypeName, Check>>

/**
 * Narrower than `TypeName`: asking `validate` for a kind without an entry in the table fails at
 * compile time instead of calling undefined.
 */
export type ValidatedType = keyof typeof checks

/**
 * `value` and `error` can be read only after `success` has been tested, so a caller can't use an
 * unchecked value by oversight.
 */
export type Validation<T> = {success: true; value: T} | {success: false; error: Error}

/** Whether a value is of this kind, in its fields too. A `$type` that names another kind fails. */
export function validate<Name extends ValidatedType>(
  type: Name,
  value: unknown,
): Validation<OfType<Name>> {
  // The optional chaining lets null and undefined through as "no `$type`" instead of throwing. For
  // a record they then fail at once; for a definition with "#" they go on to its check.
  const named = (value as {$type?: unknown} | null | undefined)?.$type
  // A definition (with "#") needs no $type where only that kind can stand; a record always has one.
  const rightType = named === type || (named === undefined && type.includes('#'))
  // `{text: 'hi'}` offered as `app.zudi.feed.post` gives "Not a app.zudi.feed.post", and its
  // fields are never checked. The same lack of a `$type` is accepted for
  // `app.zudi.actor.defs#nux`, whose fields then decide.
  const problem = rightType ? checks[type](value, type) : `Not a ${type}`
  // A check answers with a description of the problem, or with something falsy when there is none.
  // That text becomes the error's message.
  if (problem) return {success: false, error: new Error(problem)}
  // The very object that came in is handed back, not a copy, so changing it afterwards changes the
  // validated value too.
  return {success: true, value: value as OfType<Name>}
}

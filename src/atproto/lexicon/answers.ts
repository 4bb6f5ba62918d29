/*
 * Turns the untyped answer of a service into the shape that the app expects, or throws. Small
 * readers are put together into bigger ones, from labels and profiles through embeds and posts to
 * whole answers, and a table maps each method id to its reader. readAnswer looks up the reader,
 * runs it on the data and treats undefined as failure. A reader that gives undefined costs its
 * parent a field or a list item, and where the field is required, the parent too. The constants
 * are built while the module loads, so one must stand above those that use it directly; cycles go
 * through arrow functions.
 */
import type * as Actor from './actor'
import type {AgeRegion, AgeState} from './ageassurance'
import type * as Chat from './chat'
import type * as Draft from './draft'
import type * as Embed from './embed'
import type * as Feed from './feed'
import type * as Graph from './graph'
import type {Label, LabelValueDefinition, LabelValueDefinitionStrings, SelfLabels} from './label'
import type {LabelerView, LabelerViewDetailed} from './labeler'
import type {MethodId, Output} from './methods'
import type {
  FilterableNotificationPreference,
  Notification,
  NotificationPreference,
  NotificationPreferences,
} from './notification'
import {
  anything,
  atUri,
  count,
  date,
  did,
  flag,
  handle,
  ignored,
  kinds,
  list,
  nothing,
  or,
  place,
  type Read,
  record,
  size,
  text,
  whole,
} from './read'
import type {BlobRef, StoredRecord, StrongRef} from './repo'
import type {Facet} from './richtext'
import type {AppPassword, JobStatus, ServiceDescription, SessionAnswer} from './server'
import {isType} from './types'
import type * as Thread from './unspecced'

/**
 * A label needs its src, uri and val, and one without them is dropped from the list while the
 * others stay. Negated labels are kept together with their neg flag, so whoever uses the list has
 * to look at it. Labels that aren't a list at all, such as {}, leave the field undefined.
 */
const labels = list(
  record<Label>(
    {ver: anything, src: text, uri: text, cid: text, val: text, neg: flag, cts: text, exp: date},
    ['src', 'uri', 'val'],
  ),
)

/**
 * Shared by the basic and the full view of a list. A missing name or purpose becomes '', so code
 * that shows a list needs no check for them, while a missing count stays undefined.
 */
const listFields = {
  uri: atUri,
  cid: text,
  name: or(text, ''),
  purpose: or(text, ''),
  avatar: text,
  listItemCount: count,
  labels,
  viewer: record<Graph.ListViewerState>({muted: flag, blocked: text}),
  indexedAt: date,
}
/**
 * The uri is enough here. The creator is required only in listView. This has to stand above
 * actorViewer, which takes it directly while the module loads.
 */
const listBasic = record<Graph.ListViewBasic>(listFields, ['uri'])

/**
 * No field is required, so {} is a valid viewer state and whatever is missing stays undefined.
 * Note the mix of types: blockedBy and muted are flags, but blocking, following and followedBy are
 * text.
 */
const actorViewer = record<Actor.ActorViewerState>({
  muted: flag,
  mutedByList: listBasic,
  blockedBy: flag,
  blocking: text,
  blockingByList: listBasic,
  following: text,
  followedBy: text,
  // An arrow function, because knownFollowers is declared further down and itself needs profiles,
  // which need this viewer state. Naming it directly would read the constant before it has a value
  // and fail on load.
  knownFollowers: value => knownFollowers(value),
  activitySubscription: record({post: flag, reply: flag}),
})

/**
 * Stands above the profile fields because a profile's status embeds it too. The inner uri is
 * required and so is the outer external, so a card without a uri is lost as a whole, while a
 * missing title or description becomes ''.
 */
const external = record<Embed.ExternalView>(
  {
    external: record<Embed.ExternalView['external']>(
      {uri: text, title: or(text, ''), description: or(text, ''), thumb: text},
      ['uri'],
    ),
  },
  ['external'],
)

/**
 * The base of the basic, plain and detailed profile and of a chat member; a change here reaches
 * all four. The handle isn't required by any of them, and a malformed one becomes 'handle.invalid'
 * instead of costing the profile. A broken verification or status is left out and the rest stays.
 */
const profileFields = {
  did,
  handle,
  displayName: text,
  pronouns: text,
  avatar: text,
  associated: record<Actor.ProfileAssociated>({
    lists: count,
    feedgens: count,
    starterPacks: count,
    labeler: flag,
    chat: record<{allowIncoming: string}>({allowIncoming: text}, ['allowIncoming']),
    activitySubscription: record<{allowSubscriptions: string}>({allowSubscriptions: text}, [
      'allowSubscriptions',
    ]),
  }),
  viewer: actorViewer,
  labels,
  createdAt: date,
  verification: record<Actor.VerificationState>(
    {
      verifications: list(
        record<Actor.VerificationView>({issuer: did, uri: text, isValid: flag, createdAt: date}, [
          'issuer',
          'isValid',
        ]),
      ),
      verifiedStatus: or(text, 'none'),
      trustedVerifierStatus: or(text, 'none'),
    },
    ['verifications'],
  ),
  status: record<Actor.StatusView>(
    {
      uri: text,
      cid: text,
      status: text,
      record: anything,
      embed: external,
      labels,
      expiresAt: date,
      isActive: flag,
      isDisabled: flag,
    },
    ['status'],
  ),
}
/**
 * Only the did is required. A post whose author is 7 has no author after reading, and is dropped
 * because the post requires one.
 */
const basicProfile = record<Actor.ProfileViewBasic>(profileFields, ['did'])
const profile = record<Actor.ProfileView>({...profileFields, description: text, indexedAt: date}, [
  'did',
])
/**
 * Closes the circle of profile, viewer state and known followers. The explicit Read type is needed
 * because TypeScript can't infer a constant that refers back to itself. At run time the recursion
 * goes only as deep as the data is nested.
 */
const knownFollowers: Read = record<Actor.ActorViewerState['knownFollowers'] & {}>(
  {count, followers: list(basicProfile)},
  ['count', 'followers'],
)

/** A feature that this client doesn't know is no link, and stays as it is. */
const facets = list(
  record<Facet>(
    {
      index: record<Facet['index']>({byteStart: place, byteEnd: place}, ['byteStart', 'byteEnd']),
      features: list(
        kinds({
          'app.zudi.richtext.facet#mention': record<{did: string}>({did: text}, ['did']),
          'app.zudi.richtext.facet#link': record<{uri: string}>({uri: text}, ['uri']),
          'app.zudi.richtext.facet#tag': record<{tag: string}>({tag: text}, ['tag']),
        }),
      ),
    },
    ['index', 'features'],
  ),
)

/**
 * Both parts are required, so a reply whose root is 'x' loses the whole reply. It also reads the
 * answers to createRecord and putRecord, where a missing uri or cid makes readAnswer throw.
 */
const strongRef = record<StrongRef>({uri: atUri, cid: text}, ['uri', 'cid'])
/**
 * With {values: 3} there is no list, so the labels are left out of the record altogether. An entry
 * without val is dropped alone.
 */
const selfLabels = record<SelfLabels>({values: list(record<{val: string}>({val: text}, ['val']))}, [
  'values',
])

/** What its author wrote, with any app. Nothing is added to it: its CID would be another. */
const postRecord = record<Feed.Post>({
  text: or(text, ''),
  facets,
  reply: record<Feed.ReplyRef>({root: strongRef, parent: strongRef}, ['root', 'parent']),
  embed: kinds({}),
  langs: list(text),
  labels: selfLabels,
  tags: list(text),
  createdAt: date,
})

/** Any record. Other kinds than posts are looked at where they are used, and may be written again. */
const anyRecord: Read = value =>
  isType(value, 'app.zudi.feed.post') ? postRecord(value) : anything(value)

/**
 * Adds the creator to the shared fields and requires it: a list whose creator has no usable did is
 * dropped, even when its uri is fine.
 */
const listView = record<Graph.ListView>(
  {...listFields, creator: profile, description: text, descriptionFacets: facets},
  ['uri', 'creator'],
)
/**
 * The subject carries the item, and the uri may be missing. Code that needs the uri, for example
 * to remove the item, has to check for it.
 */
const listItem = record<Graph.ListItemView>({uri: text, subject: profile}, ['subject'])

/**
 * The uri and the creator are required. A missing displayName becomes '', but a missing likeCount
 * stays undefined and isn't turned into 0. It serves lists of feeds, starter packs and quotes
 * alike.
 */
const generator = record<Feed.GeneratorView>(
  {
    uri: atUri,
    cid: text,
    did: text,
    creator: profile,
    displayName: or(text, ''),
    description: text,
    descriptionFacets: facets,
    avatar: text,
    likeCount: count,
    acceptsInteractions: flag,
    labels,
    viewer: record<Feed.GeneratorViewerState>({like: text}),
    contentMode: text,
    indexedAt: date,
  },
  ['uri', 'creator'],
)

/**
 * Shared by the short and the detailed view, so that both read the common part in the same way.
 */
const labelerFields = {
  uri: atUri,
  cid: text,
  creator: profile,
  likeCount: count,
  viewer: record({like: text}),
  labels,
  indexedAt: date,
}
/**
 * The short view, used for quoted labelers and in getServices. It doesn't read policies, so their
 * absence costs nothing here.
 */
const labeler = record<LabelerView>(labelerFields, ['uri', 'creator'])
/**
 * Unlike the short view this one requires policies, so a detailed labeler without them is dropped
 * from the answer. Inside them a definition without an identifier goes alone, and a translation
 * needs both lang and name. Missing locales become [], so they can be walked without a check.
 */
const labelerDetailed = record<LabelerViewDetailed>(
  {
    ...labelerFields,
    policies: record<LabelerViewDetailed['policies']>(
      {
        labelValues: or(list(text), []),
        labelValueDefinitions: list(
          record<LabelValueDefinition>(
            {
              identifier: text,
              severity: text,
              blurs: text,
              defaultSetting: text,
              adultOnly: flag,
              locales: or(
                list(
                  record<LabelValueDefinitionStrings>(
                    {lang: text, name: text, description: or(text, '')},
                    ['lang', 'name'],
                  ),
                ),
                [],
              ),
            },
            ['identifier'],
          ),
        ),
      },
      ['labelValues'],
    ),
    reasonTypes: list(text),
    subjectTypes: list(text),
    subjectCollections: list(text),
  },
  ['uri', 'creator', 'policies'],
)

/**
 * The record is required by both views but passed on unread, so its contents have to be checked
 * where they are used.
 */
const packFields = {
  uri: atUri,
  cid: text,
  record: anything,
  creator: basicProfile,
  joinedWeekCount: count,
  joinedAllTimeCount: count,
  labels,
  indexedAt: date,
}
/**
 * Carries only the number of list items, which is enough for quotes, search results and the pack
 * through which a profile joined.
 */
const packBasic = record<Graph.StarterPackViewBasic>({...packFields, listItemCount: count}, [
  'uri',
  'record',
  'creator',
])
/**
 * Carries the list, a sample of its items and the feeds instead of the bare number. None of the
 * three is required, and a broken item or feed is dropped without losing the pack.
 */
const pack = record<Graph.StarterPackView>(
  {...packFields, list: listBasic, listItemsSample: list(listItem), feeds: list(generator)},
  ['uri', 'record', 'creator'],
)

/**
 * Holds no handle or name, only the did and the viewer state, so a blocked post can't be shown
 * with its author's name from this alone.
 */
const blockedAuthor = record<Feed.BlockedAuthor>({did, viewer: actorViewer}, ['did'])
/**
 * For posts and quotes that were not found, and for detached quotes: the uri is all that is left
 * of them. The $type decides which of these it is.
 */
const missing = record<{uri: string}>({uri: atUri}, ['uri'])
/**
 * The author is required, because the viewer state that goes with the block hangs on it. Without
 * an author's did the whole entry is dropped.
 */
const blocked = record<{uri: string; author: unknown}>({uri: atUri, author: blockedAuthor}, [
  'uri',
  'author',
])

/**
 * Width and height count only together. If one can't be read, the ratio is left out and the image
 * or video stays.
 */
const aspectRatio = record<Embed.AspectRatio>({width: size, height: size}, ['width', 'height'])
/**
 * A plain table of readers, not a reader itself, because it is used twice: spread into embed, and
 * alone for the media next to a quote. An images embed with images: 3 has no list, so the whole
 * embed is dropped. In a list that can be read, an image without thumb or fullsize goes alone.
 */
const media = {
  'app.zudi.embed.images#view': record<Embed.ImagesView>(
    {
      images: list(
        record<Embed.ImageView>({thumb: text, fullsize: text, alt: or(text, ''), aspectRatio}, [
          'thumb',
          'fullsize',
        ]),
      ),
    },
    ['images'],
  ),
  'app.zudi.embed.video#view': record<Embed.VideoView>(
    {cid: text, playlist: text, thumbnail: text, alt: text, aspectRatio, presentation: text},
    ['cid', 'playlist'],
  ),
  'app.zudi.embed.external#view': external,
}
/** When a service doesn't say since when it has a post, its author does. */
const dated =
  <View extends {indexedAt?: string}>(read: Read, recordOf: (view: View) => unknown): Read =>
  value => {
    // The wrapped reader runs first, so the date in the record has been looked at by the time it
    // is needed. undefined means that the view was unusable already.
    const view = read(value) as View | undefined
    // A date from the service wins; the author's date is only the second choice.
    if (!view || view.indexedAt) return view
    // The wrapped reader must require the record that recordOf returns. Otherwise this would read
    // createdAt from undefined and throw, and the error would take the whole answer with it.
    const createdAt = date((recordOf(view) as {createdAt?: unknown}).createdAt)
    // With indexedAt: 'soon' and createdAt: '2026-01-01T00:00:00.000Z', the view gets the latter.
    // The view is changed in place. If neither date can be read, the view is dropped, so code
    // behind this reader can count on indexedAt.
    return createdAt ? Object.assign(view, {indexedAt: createdAt}) : undefined
  }

/**
 * The $type picks the reader for what is quoted. If a known kind is broken, the required record is
 * missing and the quote disappears, but the post around it stays. A quoted post has its own text
 * under value, not under record as in a post view. Its embeds go through an arrow function,
 * because embed is declared below and needs this constant.
 */
const quote = record<Embed.RecordView>(
  {
    record: kinds({
      'app.zudi.embed.record#viewRecord': dated(
        record<Embed.ViewRecord>(
          {
            uri: atUri,
            cid: text,
            author: basicProfile,
            value: postRecord,
            labels,
            replyCount: count,
            repostCount: count,
            likeCount: count,
            quoteCount: count,
            embeds: list(value => embed(value)),
            indexedAt: date,
          },
          ['uri', 'cid', 'author', 'value'],
        ),
        ({value}: Embed.ViewRecord) => value,
      ),
      'app.zudi.embed.record#viewNotFound': missing,
      'app.zudi.embed.record#viewBlocked': blocked,
      'app.zudi.embed.record#viewDetached': missing,
      'app.zudi.feed.defs#generatorView': generator,
      'app.zudi.graph.defs#listView': listView,
      'app.zudi.labeler.defs#labelerView': labeler,
      'app.zudi.graph.defs#starterPackViewBasic': packBasic,
    }),
  },
  ['record'],
)
/**
 * Quotes contain embeds and embeds contain quotes, so this constant needs the written type Read.
 * Unknown kinds pass through unchanged, and code that shows an embed must be ready for a $type it
 * doesn't know. A quote with media needs both halves: if one is unusable, the whole embed goes.
 */
const embed: Read = kinds({
  ...media,
  'app.zudi.embed.record#view': quote,
  'app.zudi.embed.recordWithMedia#view': record<Embed.RecordWithMediaView>(
    {record: quote, media: kinds(media)},
    ['record', 'media'],
  ),
})

/**
 * Nothing is required, so a gate without lists still counts as a gate. The record is passed on
 * unread, and lists without a uri are dropped.
 */
const threadgate = record<Feed.ThreadgateView>({
  uri: text,
  cid: text,
  record: anything,
  lists: list(listBasic),
})

/**
 * Without a seller or a flow there is no offer, but the post that carries it stays. The price and
 * the currency may both be missing.
 */
const offer = record<Feed.PostOffer>(
  {
    sellerDid: did,
    // A number is returned untouched: 4.5 stays 4.5, and -3 isn't raised to 0 as count would do.
    // Anything else has to pass as text, so users of the price must handle both types.
    price: value => (typeof value === 'number' ? value : text(value)),
    currency: text,
    flow: text,
    also: list(anything),
  },
  ['sellerDid', 'flow'],
)

/**
 * indexedAt isn't required here, because the wrapper below can still fill it in. Use post and not
 * this reader in answers, or posts may come through without a date. Broken counts, embeds, labels
 * or offers cost only their own field.
 */
const knownPost = record<Feed.PostView>(
  {
    uri: atUri,
    cid: text,
    author: basicProfile,
    record: postRecord,
    embed,
    bookmarkCount: count,
    replyCount: count,
    repostCount: count,
    likeCount: count,
    quoteCount: count,
    indexedAt: date,
    viewer: record<Feed.PostViewerState>({
      like: text,
      repost: text,
      bookmarked: flag,
      threadMuted: flag,
      replyDisabled: flag,
      embeddingDisabled: flag,
      pinned: flag,
    }),
    labels,
    threadgate,
    mirvakOffer: offer,
    mirvakSellerDid: text,
  },
  ['uri', 'cid', 'author', 'record'],
)

/**
 * The reader for posts everywhere else in the table. Reading createdAt from the record is sound
 * because knownPost requires record.
 */
const post = dated(knownPost, ({record}: Feed.PostView) => record)

/**
 * The $type decides between a post, a missing one and a blocked one, and an unknown kind gives
 * undefined. Compare the item of a bookmark, which also accepts a post that this choice turns
 * down.
 */
const replyPost = kinds(
  {
    'app.zudi.feed.defs#postView': post,
    'app.zudi.feed.defs#notFoundPost': missing,
    'app.zudi.feed.defs#blockedPost': blocked,
  },
  nothing,
)
/**
 * Only the post is required. If the root or the parent of a reply is of an unknown kind, the reply
 * is left out and the post is shown as if it stood alone. In the same way a repost without by
 * loses its reason, not its place in the feed.
 */
const feedPost = record<Feed.FeedViewPost>(
  {
    post,
    reply: record<Feed.FeedReply>(
      {root: replyPost, parent: replyPost, grandparentAuthor: basicProfile},
      ['root', 'parent'],
    ),
    reason: kinds(
      {
        'app.zudi.feed.defs#reasonRepost': record<Feed.ReasonRepost>(
          {by: basicProfile, uri: text, cid: text, indexedAt: date},
          ['by'],
        ),
        'app.zudi.feed.defs#reasonPin': anything,
      },
      nothing,
    ),
    feedContext: text,
    reqId: text,
  },
  ['post'],
)

/**
 * The notes about the thread have defaults, false or 0, so the app can use them without checks;
 * the post has to be there.
 */
const threadPost = record<Thread.ThreadItemPost>(
  {
    post,
    moreParents: or(flag, false),
    moreReplies: or(count, 0),
    opThread: or(flag, false),
    hiddenByThreadgate: or(flag, false),
    mutedByViewer: or(flag, false),
  },
  ['post'],
)
/**
 * An item whose value is of an unknown kind is dropped, since value is required. The depth isn't
 * read with count, which raises negative numbers to 0: a depth of -1 would then look the same as
 * 0.
 */
const threadItem = record<Thread.ThreadItem>(
  {
    uri: atUri,
    depth: whole,
    value: kinds(
      {
        'app.zudi.unspecced.defs#threadItemPost': threadPost,
        'app.zudi.unspecced.defs#threadItemNoUnauthenticated': anything,
        'app.zudi.unspecced.defs#threadItemNotFound': anything,
        'app.zudi.unspecced.defs#threadItemBlocked': record<Thread.ThreadItemBlocked>(
          {author: blockedAuthor},
          ['author'],
        ),
      },
      nothing,
    ),
  },
  ['uri', 'depth', 'value'],
)

/**
 * The did alone is enough. An unreadable pinned post or starter pack costs only its own field, and
 * a count that can't be read stays undefined, which is not the same as 0.
 */
const detailedProfile = record<Actor.ProfileViewDetailed>(
  {
    ...profileFields,
    description: text,
    website: text,
    banner: text,
    followersCount: count,
    followsCount: count,
    postsCount: count,
    joinedViaStarterPack: packBasic,
    indexedAt: date,
    pinnedPost: strongRef,
  },
  ['did'],
)

/**
 * What a session tells about the account, without the tokens: getSession uses it as it is, and the
 * reader below adds them.
 */
const sessionFields = {
  did,
  handle,
  didDoc: anything,
  email: text,
  emailConfirmed: flag,
  emailAuthFactor: flag,
  active: flag,
  status: text,
}
/**
 * Signing in, signing up and refreshing all need both tokens. An answer with only a did makes
 * readAnswer throw, so half a session never reaches the app.
 */
const session = record<SessionAnswer>({accessJwt: text, refreshJwt: text, ...sessionFields}, [
  'accessJwt',
  'refreshJwt',
  'did',
])

/**
 * All three parts are required, since a record that refers to the blob needs them together. For
 * uploadBlob a broken one makes the answer fail; in a job status the blob is optional, and the job
 * stays.
 */
const blob = record<BlobRef>(
  {ref: record<BlobRef['ref']>({$link: text}, ['$link']), mimeType: text, size: count},
  ['ref', 'mimeType', 'size'],
)

/**
 * Used bare for the answer to begin and inside state for getState. In both places a missing status
 * or access makes the whole answer fail.
 */
const ageState = record<AgeState>({lastInitiatedAt: date, status: text, access: text}, [
  'status',
  'access',
])
/**
 * The reader for each kind of rule, because the table of kinds in getConfig is empty. A rule needs
 * access; age and date are there only where the rule has such a condition.
 */
const ageRule = record<{access: string; age?: number; date?: string}>(
  {access: text, age: count, date},
  ['access'],
)

/**
 * Only the did. The name and the avatar have to be looked up among the members of the
 * conversation.
 */
const sender = record<Chat.MessageSender>({did}, ['did'])
/**
 * A reaction needs its value and who sent it. The date may be missing, so sorting by it needs a
 * check.
 */
const reaction = record<Chat.ReactionView>({value: text, sender, createdAt: date}, [
  'value',
  'sender',
])
/**
 * Shared by messages and deleted ones. A message has no second date as a post has, so both readers
 * require sentAt and drop the message without it.
 */
const messageFields = {id: text, rev: or(text, ''), sender, sentAt: date}
/**
 * A missing text becomes '', and the facets are read as strictly as those of a post. Broken facets
 * or reactions are dropped one by one, and the message stays.
 */
const message = record<Chat.MessageView>(
  {
    ...messageFields,
    text: or(text, ''),
    facets,
    // The value goes straight to the reader for quotes, with no choice by $type, so an embed
    // without a readable record is left out of the message.
    embed: value => quote(value),
    reactions: list(reaction),
  },
  ['id', 'sender', 'sentAt'],
)
/**
 * Holds no text or reactions, only which message it was, who sent it and when.
 */
const deletedMessage = record<Chat.DeletedMessageView>(messageFields, ['id', 'sender', 'sentAt'])
/**
 * Unknown kinds of message are dropped. For a list that means one entry fewer, but a log entry
 * that requires its message is lost with it.
 */
const anyMessage = kinds(
  {
    'chat.zudi.convo.defs#messageView': message,
    'chat.zudi.convo.defs#deletedMessageView': deletedMessage,
  },
  nothing,
)
/**
 * Needs an id and a list of members. A member without a did is dropped and the conversation stays,
 * so there may be fewer members than the service sent. An unreadable last message or reaction is
 * left out too. A missing unreadCount becomes 0 and a missing muted false.
 */
const convo = record<Chat.ConvoView>(
  {
    id: text,
    rev: or(text, ''),
    members: list(
      record<Chat.ChatProfileViewBasic>({...profileFields, chatDisabled: flag}, ['did']),
    ),
    lastMessage: anyMessage,
    lastReaction: record<{message: unknown; reaction: unknown}>({message, reaction}, [
      'message',
      'reaction',
    ]),
    muted: or(flag, false),
    status: text,
    unreadCount: or(count, 0),
  },
  ['id', 'members'],
)
/**
 * For the methods that answer with a conversation after a change, such as muting or marking as
 * read, as well as those that fetch one.
 */
const oneConvo = record<{convo: unknown}>({convo}, ['convo'])
/**
 * Adding and removing a reaction wrap the message in an object. sendMessage returns it bare, so it
 * uses the reader for messages directly.
 */
const oneMessage = record<{message: unknown}>({message}, ['message'])
/**
 * Shared by the three kinds of log entry, each of which requires both fields.
 */
const logFields = {rev: text, convoId: text}
/**
 * The fallback for unknown kinds of log entry. They are not dropped as unknown messages are: rev
 * and convoId still tell which conversation changed, and up to where.
 */
const logEntry = record<{rev: string; convoId: string}>(logFields, ['rev', 'convoId'])
/**
 * For created, deleted and read messages. A deleted message is accepted here as well, since
 * anyMessage picks the reader by $type.
 */
const messageLog = record<{rev: string; convoId: string; message: unknown}>(
  {...logFields, message: anyMessage},
  ['rev', 'convoId', 'message'],
)
/**
 * Needs the reaction as well as the message, whether the reaction was added or removed.
 */
const reactionLog = record<{rev: string; convoId: string; message: unknown; reaction: unknown}>(
  {...logFields, message: anyMessage, reaction},
  ['rev', 'convoId', 'message', 'reaction'],
)

/**
 * An image or video in a draft is a path on the device. Without it there is nothing to load, so
 * the entry is dropped from its list.
 */
const localRef = record<Draft.DraftLocalRef>({path: text}, ['path'])
/**
 * The list of posts is required, but a single post requires nothing: {} is kept, with '' as its
 * text, so a draft that was barely begun isn't lost. The rules for replies and quotes have no
 * known kinds here and are passed on as they came, so whoever uses them has to check them.
 */
const draft = record<Draft.Draft>(
  {
    deviceId: text,
    deviceName: text,
    posts: list(
      record<Draft.DraftPost>({
        text: or(text, ''),
        labels: selfLabels,
        embedImages: list(record<Draft.DraftImage>({localRef, alt: text}, ['localRef'])),
        embedVideos: list(
          record<Draft.DraftVideo>(
            {
              localRef,
              alt: text,
              captions: list(
                record<Draft.DraftCaption>({lang: text, content: text}, ['lang', 'content']),
              ),
            },
            ['localRef'],
          ),
        ),
        embedExternals: list(record<Draft.DraftExternal>({uri: text}, ['uri'])),
        embedRecords: list(record<Draft.DraftRecord>({record: strongRef}, ['record'])),
      }),
    ),
    langs: list(text),
    threadgateAllow: list(kinds({})),
    postgateEmbeddingRules: list(kinds({})),
  },
  ['posts'],
)

/** What nobody has chosen yet is on. */
const on = or(flag, true)
/**
 * Defaults work on two levels. {push: false} becomes {list: true, push: false}, and a setting that
 * is missing as a whole becomes on for both.
 */
const kindOfNews = or(record<NotificationPreference>({list: on, push: on}), {
  list: true,
  push: true,
})
/**
 * The same two levels, with include as a third field: 'all' unless the service says otherwise.
 */
const newsFromPeople = or(
  record<FilterableNotificationPreference>({include: or(text, 'all'), list: on, push: on}),
  {include: 'all', list: true, push: true},
)
/**
 * Each setting has a default, so an empty preferences object means that everything is on, but
 * preferences itself has to be there. Reading and writing the settings use this same reader. chat
 * has no list setting, so it needs a default of its own.
 */
const notificationPreferences = record<{preferences: unknown}>(
  {
    preferences: record<NotificationPreferences>({
      chat: or(record<NotificationPreferences['chat']>({include: or(text, 'all'), push: on}), {
        include: 'all',
        push: true,
      }),
      follow: newsFromPeople,
      like: newsFromPeople,
      likeViaRepost: newsFromPeople,
      mention: newsFromPeople,
      quote: newsFromPeople,
      reply: newsFromPeople,
      repost: newsFromPeople,
      repostViaRepost: newsFromPeople,
      starterpackJoined: kindOfNews,
      subscribedPost: kindOfNews,
      unverified: kindOfNews,
      verified: kindOfNews,
    }),
  },
  ['preferences'],
)

/** An answer with a list, which may go on. */
const page = (name: string, item: Read, more: Record<string, Read> = {}) =>
  record<Record<string, unknown>>({[name]: list(item), cursor: text, ...more}, [name])

/**
 * The name is the key that the list has in the answer, and it is required: {feeds: []} is no
 * timeline and throws. An empty list is a valid page. The cursor is optional.
 */
const feed = page('feed', feedPost)
/**
 * Posts that have neither a service date nor an author's date are dropped here, so a page can be
 * shorter than what was asked for.
 */
const posts = page('posts', post)
/**
 * For the methods that answer with full lists; entries without a usable creator are missing from
 * the page.
 */
const lists = page('lists', listView)
/**
 * The key is feeds, one letter away from the feed of posts above. Mixing them up makes every
 * answer of that method throw.
 */
const generators = page('feeds', generator)
/**
 * For suggestions and both kinds of search. Methods that use another key, such as followers or
 * blocks, build their own page below.
 */
const actors = page('actors', profile)

/**
 * The mapped type demands a reader for every method id, so a new method doesn't compile until it
 * has one here. It doesn't check that a reader gives the right output; record<Output<...>> does
 * more of that where it is used. ignored is for methods whose answer carries nothing that the app
 * needs: they succeed even with undefined. With or, a missing field gets a value instead of
 * failing, so choose between that and the list of required fields with care.
 */
const answers: {[Id in MethodId]: Read} = {
  'app.zudi.actor.getPreferences': record<{preferences: unknown[]}>(
    {preferences: list(kinds({}))},
    ['preferences'],
  ),
  'app.zudi.actor.getProfile': detailedProfile,
  'app.zudi.actor.getProfiles': page('profiles', detailedProfile),
  'app.zudi.actor.getSuggestions': actors,
  'app.zudi.actor.putPreferences': ignored,
  'app.zudi.actor.searchActors': actors,
  'app.zudi.actor.searchActorsTypeahead': actors,
  'app.zudi.ageassurance.begin': ageState,
  'app.zudi.ageassurance.getConfig': page(
    'regions',
    record<AgeRegion>(
      {countryCode: text, regionCode: text, minAccessAge: count, rules: list(kinds({}, ageRule))},
      ['countryCode', 'minAccessAge', 'rules'],
    ),
  ),
  'app.zudi.ageassurance.getState': record<Output<'app.zudi.ageassurance.getState'>>(
    {state: ageState, metadata: or(record({accountCreatedAt: date}), {})},
    ['state'],
  ),
  'app.zudi.bookmark.createBookmark': ignored,
  'app.zudi.bookmark.deleteBookmark': ignored,
  'app.zudi.bookmark.getBookmarks': page(
    'bookmarks',
    record<Draft.BookmarkView>(
      {
        subject: record<StrongRef>({uri: atUri, cid: text}, ['uri']),
        createdAt: date,
        // The choice by $type comes first. If it gives nothing, the value is tried as a plain
        // post, which lets through a post that doesn't name its kind. If both fail, the bookmark
        // is dropped, since item is required.
        item: value => replyPost(value) ?? post(value),
      },
      ['subject', 'item'],
    ),
  ),
  'app.zudi.contact.dismissMatch': ignored,
  'app.zudi.contact.getMatches': page('matches', profile),
  'app.zudi.contact.importContacts': page(
    'matchesAndContactIndexes',
    record<{match: unknown; contactIndex: number}>({match: profile, contactIndex: whole}, [
      'match',
      'contactIndex',
    ]),
  ),
  'app.zudi.contact.removeData': ignored,
  'app.zudi.contact.startPhoneVerification': ignored,
  'app.zudi.contact.verifyPhone': record<{token: string}>({token: text}, ['token']),
  'app.zudi.draft.createDraft': record<{id: string}>({id: text}, ['id']),
  'app.zudi.draft.deleteDraft': ignored,
  'app.zudi.draft.getDrafts': page(
    'drafts',
    record<Draft.DraftView>({id: text, draft, createdAt: date, updatedAt: date}, ['id', 'draft']),
  ),
  'app.zudi.draft.updateDraft': ignored,
  'app.zudi.feed.getActorFeeds': generators,
  'app.zudi.feed.getActorLikes': feed,
  'app.zudi.feed.getAuthorFeed': feed,
  'app.zudi.feed.getFeed': feed,
  'app.zudi.feed.getFeedGenerator': record<Output<'app.zudi.feed.getFeedGenerator'>>(
    {view: generator, isOnline: or(flag, true), isValid: or(flag, true)},
    ['view'],
  ),
  'app.zudi.feed.getFeedGenerators': generators,
  'app.zudi.feed.getLikes': page(
    'likes',
    record<Feed.LikeView>({indexedAt: date, createdAt: date, actor: profile}, ['actor']),
  ),
  'app.zudi.feed.getListFeed': feed,
  'app.zudi.feed.getPosts': posts,
  'app.zudi.feed.getQuotes': posts,
  'app.zudi.feed.getRepostedBy': page('repostedBy', profile),
  'app.zudi.feed.getSuggestedFeeds': generators,
  'app.zudi.feed.getTimeline': feed,
  'app.zudi.feed.searchPosts': posts,
  'app.zudi.feed.sendInteractions': ignored,
  'app.zudi.graph.getActorStarterPacks': page('starterPacks', packBasic),
  'app.zudi.graph.getBlocks': page('blocks', profile),
  'app.zudi.graph.getFollowers': page('followers', profile),
  'app.zudi.graph.getFollows': page('follows', profile),
  'app.zudi.graph.getKnownFollowers': page('followers', profile),
  'app.zudi.graph.getList': record<Output<'app.zudi.graph.getList'>>(
    {cursor: text, list: listView, items: list(listItem)},
    ['list', 'items'],
  ),
  'app.zudi.graph.getListBlocks': lists,
  'app.zudi.graph.getListMutes': lists,
  'app.zudi.graph.getLists': lists,
  'app.zudi.graph.getListsWithMembership': page(
    'listsWithMembership',
    record<{list: unknown; listItem: unknown}>({list: listView, listItem}, ['list']),
  ),
  'app.zudi.graph.getMutes': page('mutes', profile),
  'app.zudi.graph.getStarterPack': record<{starterPack: unknown}>({starterPack: pack}, [
    'starterPack',
  ]),
  'app.zudi.graph.getStarterPacks': page('starterPacks', packBasic),
  'app.zudi.graph.getStarterPacksWithMembership': page(
    'starterPacksWithMembership',
    record<{starterPack: unknown; listItem: unknown}>({starterPack: pack, listItem}, [
      'starterPack',
    ]),
  ),
  'app.zudi.graph.getSuggestedFollowsByActor': page('suggestions', profile),
  'app.zudi.graph.muteActor': ignored,
  'app.zudi.graph.muteActorList': ignored,
  'app.zudi.graph.muteThread': ignored,
  'app.zudi.graph.searchStarterPacks': page('starterPacks', packBasic),
  'app.zudi.graph.unmuteActor': ignored,
  'app.zudi.graph.unmuteActorList': ignored,
  'app.zudi.graph.unmuteThread': ignored,
  'app.zudi.labeler.getServices': page(
    'views',
    kinds(
      {
        'app.zudi.labeler.defs#labelerView': labeler,
        'app.zudi.labeler.defs#labelerViewDetailed': labelerDetailed,
      },
      nothing,
    ),
  ),
  'app.zudi.notification.getPreferences': notificationPreferences,
  'app.zudi.notification.getUnreadCount': record<{count: number}>({count}, ['count']),
  'app.zudi.notification.listActivitySubscriptions': page('subscriptions', profile),
  'app.zudi.notification.listNotifications': page(
    'notifications',
    record<Notification>(
      {
        uri: atUri,
        cid: text,
        author: profile,
        reason: text,
        reasonSubject: text,
        record: anyRecord,
        isRead: or(flag, false),
        indexedAt: date,
        labels,
      },
      ['uri', 'author', 'reason', 'record', 'indexedAt'],
    ),
  ),
  'app.zudi.notification.putActivitySubscription': record<
    Output<'app.zudi.notification.putActivitySubscription'>
  >({subject: text, activitySubscription: record({post: or(flag, false), reply: or(flag, false)})}),
  'app.zudi.notification.putPreferencesV2': notificationPreferences,
  'app.zudi.notification.registerPush': ignored,
  'app.zudi.notification.unregisterPush': ignored,
  'app.zudi.notification.updateSeen': ignored,
  'app.zudi.unspecced.getConfig': record<Output<'app.zudi.unspecced.getConfig'>>({
    checkEmailConfirmed: flag,
    liveNow: list(
      record<{did: string; domains: string[]}>({did, domains: or(list(text), [])}, ['did']),
    ),
  }),
  'app.zudi.unspecced.getPopularFeedGenerators': generators,
  'app.zudi.unspecced.getPostThreadOtherV2': page('thread', threadItem),
  'app.zudi.unspecced.getPostThreadV2': page('thread', threadItem, {
    threadgate,
    hasOtherReplies: or(flag, false),
  }),
  'app.zudi.unspecced.getSuggestedFeeds': generators,
  'app.zudi.unspecced.getSuggestedStarterPacks': page('starterPacks', pack),
  'app.zudi.unspecced.getSuggestedUsers': actors,
  'app.zudi.unspecced.getTrends': page(
    'trends',
    record<Thread.TrendView>(
      {
        topic: text,
        displayName: text,
        link: text,
        startedAt: date,
        postCount: or(count, 0),
        status: text,
        category: text,
        actors: or(list(basicProfile), []),
      },
      ['topic', 'displayName', 'link'],
    ),
  ),
  'app.zudi.video.getJobStatus': record<{jobStatus: unknown}>(
    {
      jobStatus: record<JobStatus>(
        {jobId: text, did: text, state: text, progress: count, blob, error: text, message: text},
        ['jobId', 'state'],
      ),
    },
    ['jobStatus'],
  ),
  'app.zudi.video.getUploadLimits': record<Output<'app.zudi.video.getUploadLimits'>>({
    canUpload: or(flag, false),
    remainingDailyVideos: count,
    remainingDailyBytes: count,
    message: text,
    error: text,
  }),
  'chat.zudi.convo.acceptConvo': record<{rev: string}>({rev: text}),
  'chat.zudi.convo.addReaction': oneMessage,
  'chat.zudi.convo.deleteMessageForSelf': deletedMessage,
  'chat.zudi.convo.getConvo': oneConvo,
  'chat.zudi.convo.getConvoAvailability': record<Output<'chat.zudi.convo.getConvoAvailability'>>({
    canChat: or(flag, false),
    convo,
  }),
  'chat.zudi.convo.getConvoForMembers': oneConvo,
  'chat.zudi.convo.getLog': page(
    'logs',
    kinds(
      {
        'chat.zudi.convo.defs#logCreateMessage': messageLog,
        'chat.zudi.convo.defs#logDeleteMessage': messageLog,
        'chat.zudi.convo.defs#logReadMessage': messageLog,
        'chat.zudi.convo.defs#logAddReaction': reactionLog,
        'chat.zudi.convo.defs#logRemoveReaction': reactionLog,
      },
      logEntry,
    ),
  ),
  'chat.zudi.convo.getMessages': page('messages', anyMessage),
  'chat.zudi.convo.leaveConvo': record<{convoId: string; rev: string}>({convoId: text, rev: text}),
  'chat.zudi.convo.listConvos': page('convos', convo),
  'chat.zudi.convo.muteConvo': oneConvo,
  'chat.zudi.convo.removeReaction': oneMessage,
  'chat.zudi.convo.sendMessage': message,
  'chat.zudi.convo.sendMessageBatch': page('items', message),
  'chat.zudi.convo.unmuteConvo': oneConvo,
  'chat.zudi.convo.updateAllRead': record<{updatedCount: number}>({updatedCount: or(count, 0)}),
  'chat.zudi.convo.updateRead': oneConvo,
  'com.atproto.identity.resolveHandle': record<{did: string}>({did}, ['did']),
  'com.atproto.identity.updateHandle': ignored,
  'com.atproto.moderation.createReport': ignored,
  'com.atproto.repo.applyWrites': ignored,
  'com.atproto.repo.createRecord': strongRef,
  'com.atproto.repo.deleteRecord': ignored,
  'com.atproto.repo.describeRepo': record<Output<'com.atproto.repo.describeRepo'>>(
    {
      did,
      handle,
      didDoc: anything,
      collections: or(list(text), []),
      handleIsCorrect: or(flag, true),
    },
    ['did'],
  ),
  'com.atproto.repo.getRecord': record<StoredRecord>({uri: atUri, cid: text, value: anyRecord}, [
    'uri',
    'value',
  ]),
  'com.atproto.repo.listRecords': page(
    'records',
    record<StoredRecord>({uri: atUri, cid: text, value: anyRecord}, ['uri', 'cid', 'value']),
  ),
  'com.atproto.repo.putRecord': strongRef,
  'com.atproto.repo.uploadBlob': record<{blob: unknown}>({blob}, ['blob']),
  'com.atproto.server.activateAccount': ignored,
  'com.atproto.server.confirmEmail': ignored,
  'com.atproto.server.createAccount': session,
  'com.atproto.server.createAppPassword': record<AppPassword & {password: string}>(
    {name: text, createdAt: date, privileged: flag, password: text},
    ['name', 'password'],
  ),
  'com.atproto.server.createSession': session,
  'com.atproto.server.deactivateAccount': ignored,
  'com.atproto.server.deleteAccount': ignored,
  'com.atproto.server.deleteSession': ignored,
  'com.atproto.server.describeServer': record<ServiceDescription>(
    {
      did: text,
      availableUserDomains: or(list(text), []),
      inviteCodeRequired: flag,
      phoneVerificationRequired: flag,
      links: record({privacyPolicy: text, termsOfService: text}),
      contact: record({email: text}),
    },
    ['did'],
  ),
  'com.atproto.server.getServiceAuth': record<{token: string}>({token: text}, ['token']),
  'com.atproto.server.getSession': record<Output<'com.atproto.server.getSession'>>(sessionFields, [
    'did',
  ]),
  'com.atproto.server.listAppPasswords': page(
    'passwords',
    record<AppPassword>({name: text, createdAt: date, privileged: flag}, ['name']),
  ),
  'com.atproto.server.refreshSession': session,
  'com.atproto.server.requestAccountDelete': ignored,
  'com.atproto.server.requestEmailConfirmation': ignored,
  'com.atproto.server.requestEmailUpdate': record<{tokenRequired: boolean}>({
    tokenRequired: or(flag, false),
  }),
  'com.atproto.server.requestPasswordReset': ignored,
  'com.atproto.server.resetPassword': ignored,
  'com.atproto.server.revokeAppPassword': ignored,
  'com.atproto.server.updateEmail': ignored,
  'com.atproto.temp.checkHandleAvailability': record<
    Output<'com.atproto.temp.checkHandleAvailability'>
  >(
    {
      handle: text,
      result: kinds({
        'com.atproto.temp.checkHandleAvailability#resultUnavailable': record({
          suggestions: or(
            list(
              record<{handle: string; method: string}>({handle: text, method: text}, ['handle']),
            ),
            [],
          ),
        }),
      }),
    },
    ['result'],
  ),
  'com.atproto.temp.checkSignupQueue': record<Output<'com.atproto.temp.checkSignupQueue'>>(
    {activated: flag, placeInQueue: count, estimatedTimeMs: count},
    ['activated'],
  ),
}

/**
 * What a service answered, in the form that the app relies on: what strangers' servers got wrong is
 * left out, post by post and field by field. An answer without what was asked for is none.
 */
export function readAnswer<Id extends MethodId>(id: Id, data: unknown): Output<Id> {
  // The readers don't depend on earlier answers, so calls may come in any order. Broken details
  // have been left out by the time this returns.
  const answer = answers[id](data)
  // Compared with undefined and not just tested for falsehood, because undefined alone is the sign
  // of an unusable answer. Callers get an exception and never an undefined result.
  if (answer === undefined) throw new Error('Upstream service unreachable')
  // The compiler takes this cast on trust. Whether the type is true depends on the reader in the
  // table, so a change to an output type needs a look at its reader too.
  return answer as Output<Id>
}

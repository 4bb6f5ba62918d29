import type * as Actor from './actor'
import type {BookmarkView} from './draft'
import type * as Embed from './embed'
import type * as Feed from './feed'
import type * as Graph from './graph'
import type {Label, LabelValueDefinition, LabelValueDefinitionStrings} from './label'
import type {LabelerView, LabelerViewDetailed} from './labeler'
import type {MethodId, Output} from './methods'
import type {Notification} from './notification'
import {
  anything,
  atUri,
  count,
  date,
  did,
  flag,
  handle,
  kinds,
  list,
  nothing,
  or,
  type Read,
  record,
  size,
  text,
  whole,
} from './read'
import type {StrongRef} from './repo'
import type {SessionAnswer} from './server'
import type * as Thread from './unspecced'

const labels = list(
  record<Label>(
    {ver: anything, src: text, uri: text, cid: text, val: text, neg: flag, cts: text, exp: date},
    ['src', 'uri', 'val'],
  ),
)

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
const listBasic = record<Graph.ListViewBasic>(listFields, ['uri'])

const actorViewer = record<Actor.ActorViewerState>({
  muted: flag,
  mutedByList: listBasic,
  blockedBy: flag,
  blocking: text,
  blockingByList: listBasic,
  following: text,
  followedBy: text,
  knownFollowers: value => knownFollowers(value),
  activitySubscription: record({post: flag, reply: flag}),
})

const external = record<Embed.ExternalView>(
  {
    external: record<Embed.ExternalView['external']>(
      {uri: text, title: or(text, ''), description: or(text, ''), thumb: text},
      ['uri'],
    ),
  },
  ['external'],
)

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
const basicProfile = record<Actor.ProfileViewBasic>(profileFields, ['did'])
const profile = record<Actor.ProfileView>({...profileFields, description: text, indexedAt: date}, [
  'did',
])
const knownFollowers: Read = record<Actor.ActorViewerState['knownFollowers'] & {}>(
  {count, followers: list(basicProfile)},
  ['count', 'followers'],
)

const facets = list(anything)

const listView = record<Graph.ListView>(
  {...listFields, creator: profile, description: text, descriptionFacets: facets},
  ['uri', 'creator'],
)
const listItem = record<Graph.ListItemView>({uri: text, subject: profile}, ['subject'])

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

const labelerFields = {
  uri: atUri,
  cid: text,
  creator: profile,
  likeCount: count,
  viewer: record({like: text}),
  labels,
  indexedAt: date,
}
const labeler = record<LabelerView>(labelerFields, ['uri', 'creator'])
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
const packBasic = record<Graph.StarterPackViewBasic>({...packFields, listItemCount: count}, [
  'uri',
  'record',
  'creator',
])
const pack = record<Graph.StarterPackView>(
  {...packFields, list: listBasic, listItemsSample: list(listItem), feeds: list(generator)},
  ['uri', 'record', 'creator'],
)

const blockedAuthor = record<Feed.BlockedAuthor>({did, viewer: actorViewer}, ['did'])
const missing = record<{uri: string}>({uri: atUri}, ['uri'])
const blocked = record<{uri: string; author: unknown}>({uri: atUri, author: blockedAuthor}, [
  'uri',
  'author',
])

const aspectRatio = record<Embed.AspectRatio>({width: size, height: size}, ['width', 'height'])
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
    const view = read(value) as View | undefined
    if (!view || view.indexedAt) return view
    const createdAt = date((recordOf(view) as {createdAt?: unknown}).createdAt)
    return createdAt ? Object.assign(view, {indexedAt: createdAt}) : undefined
  }

/** Of a quoted record no more is relied on than this. */
const quoted = record<{text?: string; facets?: unknown[]}>({text, facets})

const quote = record<Embed.RecordView>(
  {
    record: kinds({
      'app.zudi.embed.record#viewRecord': dated(
        record<Embed.ViewRecord>(
          {
            uri: atUri,
            cid: text,
            author: basicProfile,
            value: quoted,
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
const embed: Read = kinds({
  ...media,
  'app.zudi.embed.record#view': quote,
  'app.zudi.embed.recordWithMedia#view': record<Embed.RecordWithMediaView>(
    {record: quote, media: kinds(media)},
    ['record', 'media'],
  ),
})

const threadgate = record<Feed.ThreadgateView>({
  uri: text,
  cid: text,
  record: anything,
  lists: list(listBasic),
})

const knownPost = record<Feed.PostView>(
  {
    uri: atUri,
    cid: text,
    author: basicProfile,
    record: anything,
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
  },
  ['uri', 'cid', 'author', 'record'],
)

const post = dated(knownPost, ({record}: Feed.PostView) => record)

const replyPost = kinds(
  {
    'app.zudi.feed.defs#postView': post,
    'app.zudi.feed.defs#notFoundPost': missing,
    'app.zudi.feed.defs#blockedPost': blocked,
  },
  nothing,
)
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
    pinnedPost: record<StrongRef>({uri: atUri, cid: text}, ['uri', 'cid']),
  },
  ['did'],
)

const session = record<SessionAnswer>(
  {
    accessJwt: text,
    refreshJwt: text,
    did,
    handle,
    didDoc: anything,
    email: text,
    emailConfirmed: flag,
    emailAuthFactor: flag,
    active: flag,
    status: text,
  },
  ['accessJwt', 'refreshJwt', 'did'],
)

/** An answer with a list, which may go on. */
const page = (name: string, item: Read, more: Record<string, Read> = {}) =>
  record<Record<string, unknown>>({[name]: list(item), cursor: text, ...more}, [name])

const feed = page('feed', feedPost)
const posts = page('posts', post)
const lists = page('lists', listView)
const generators = page('feeds', generator)
const actors = page('actors', profile)

const answers: {[Id in MethodId]?: Read} = {
  'app.zudi.actor.getProfile': detailedProfile,
  'app.zudi.actor.getProfiles': page('profiles', detailedProfile),
  'app.zudi.actor.getSuggestions': actors,
  'app.zudi.actor.searchActors': actors,
  'app.zudi.actor.searchActorsTypeahead': actors,
  'app.zudi.bookmark.getBookmarks': page(
    'bookmarks',
    record<BookmarkView>(
      {
        subject: record<StrongRef>({uri: atUri, cid: text}, ['uri']),
        createdAt: date,
        item: value => replyPost(value) ?? post(value),
      },
      ['subject', 'item'],
    ),
  ),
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
  'app.zudi.graph.getMutes': page('mutes', profile),
  'app.zudi.graph.getStarterPack': record<{starterPack: unknown}>({starterPack: pack}, [
    'starterPack',
  ]),
  'app.zudi.graph.getStarterPacks': page('starterPacks', packBasic),
  'app.zudi.graph.getSuggestedFollowsByActor': page('suggestions', profile),
  'app.zudi.graph.searchStarterPacks': page('starterPacks', packBasic),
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
  'app.zudi.notification.listNotifications': page(
    'notifications',
    record<Notification>(
      {
        uri: atUri,
        cid: text,
        author: profile,
        reason: text,
        reasonSubject: text,
        record: anything,
        isRead: or(flag, false),
        indexedAt: date,
        labels,
      },
      ['uri', 'author', 'reason', 'record', 'indexedAt'],
    ),
  ),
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
  'com.atproto.server.createAccount': session,
  'com.atproto.server.createSession': session,
  'com.atproto.server.refreshSession': session,
}

/**
 * What a service answered, in the form that the app relies on: what strangers' servers got wrong is
 * left out, post by post and field by field. An answer without what was asked for is none.
 */
export function readAnswer<Id extends MethodId>(id: Id, data: unknown): Output<Id> {
  const read = answers[id]
  const answer = read ? read(data) : data
  if (read && answer === undefined) throw new Error('Upstream service unreachable')
  return answer as Output<Id>
}

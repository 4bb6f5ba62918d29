/*
 * Builds whole labels, profiles, posts and notifications from the few fields a caller cares about
 * and fills in the rest with fixed values. What the caller gives is spread after the defaults and
 * wins over them. Posts and notifications take their URI from the author's DID, so views of
 * different authors get different URIs without further help.
 */
import type {ProfileViewBasic} from '../lexicon/actor'
import type {Post, PostView} from '../lexicon/feed'
import type {Label} from '../lexicon/label'
import type {Notification} from '../lexicon/notification'

const NOW = '2026-01-01T12:00:00.000Z'
const CID = 'bafyreigbtj4x7ip5legnfznufuopl4sg4knzc2cof6duas4b3q2fy6swua'

/** Sample content, for previews of what moderation does and for tests. */
export function mockLabel(label: Pick<Label, 'val' | 'uri'> & Partial<Label>): Label {
  return {src: 'did:plc:samplelabeler', cts: NOW, ...label}
}

export function mockProfile(profile: Partial<ProfileViewBasic> = {}): ProfileViewBasic {
  // The handle is settled first because the DID is built from it: "quoted.test" gives
  // "did:web:quoted.test", unless the caller passes a DID.
  const handle = profile.handle ?? 'sample.test'
  return {
    $type: 'app.zudi.actor.defs#profileViewBasic',
    did: `did:web:${handle}`,
    handle,
    viewer: {muted: false, blockedBy: false},
    labels: [],
    ...profile,
  }
}

export function mockPost({
  record,
  author = mockProfile(),
  ...view
}: Partial<Omit<PostView, 'record'>> & {record: Partial<Post>}): PostView {
  return {
    $type: 'app.zudi.feed.defs#postView',
    uri: `at://${author.did}/app.zudi.feed.post/sample`,
    cid: CID,
    author,
    record: {$type: 'app.zudi.feed.post', text: '', createdAt: NOW, ...record},
    indexedAt: NOW,
    replyCount: 0,
    repostCount: 0,
    likeCount: 0,
    labels: [],
    ...view,
  }
}

export function mockNotification({
  author = mockProfile(),
  ...notification
}: Partial<Omit<Notification, 'author'>> &
  Pick<Notification, 'reason' | 'record'> & {author?: ProfileViewBasic}): Notification {
  // The author's $type is set after the spread, since the default author calls itself a basic
  // view.
  return {
    uri: `at://${author.did}/app.zudi.feed.post/sample`,
    cid: CID,
    author: {...author, $type: 'app.zudi.actor.defs#profileView'},
    isRead: false,
    indexedAt: NOW,
    labels: [],
    ...notification,
  }
}

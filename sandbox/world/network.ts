import type {Like, Post, Postgate, Repost, Threadgate} from '@/atproto/lexicon/feed'
import type {Block, Follow, List, ListItem, Verification} from '@/atproto/lexicon/graph'
import type {Label} from '@/atproto/lexicon/label'
import type {ActivitySubscription} from '@/atproto/lexicon/notification'
import {mayQuote, mayReply} from './gates'
import {type Repos, type Stored, typed} from './repos'

/** Records between two ends, found from either: who likes what, who follows whom. */
class Links<Value> {
  private readonly out = new Map<string, Map<string, Stored<Value>>>()
  private readonly in = new Map<string, Map<string, Stored<Value>>>()

  set(from: string, to: string, record: Stored<Value>) {
    entry(this.out, from).set(to, record)
    entry(this.in, to).set(from, record)
  }

  /** A second record for the same two ends leaves the first one's place to the newer. */
  delete(from: string, to: string, uri: string) {
    if (this.get(from, to)?.uri !== uri) return
    this.out.get(from)?.delete(to)
    this.in.get(to)?.delete(from)
  }

  get(from: string, to: string) {
    return this.out.get(from)?.get(to)
  }

  /** By the other end. */
  from(end: string): ReadonlyMap<string, Stored<Value>> {
    return this.out.get(end) ?? new Map()
  }

  to(end: string): ReadonlyMap<string, Stored<Value>> {
    return this.in.get(end) ?? new Map()
  }
}

function entry<Value>(map: Map<string, Map<string, Value>>, key: string) {
  const found = map.get(key) ?? new Map<string, Value>()
  map.set(key, found)
  return found
}

export type Notice = {record: Stored<unknown>; reason: string; subject?: string}

/** What an account told the AppView without writing a record. */
type Private = {
  mutes: Map<string, string>
  listMutes: Set<string>
  threadMutes: Set<string>
  /** By post address, with the time. */
  bookmarks: Map<string, string>
  /** Posts of which the reader asked a feed for less. */
  unwanted: Set<string>
  subscriptions: Map<string, ActivitySubscription>
  seenAt: string
  /** What the AppView tells without a record that it could be found by. */
  news: Notice[]
  notificationPreferences: Record<string, unknown>
}

/**
 * What the AppView knows, kept up with every write to any repository: a like is seen by everyone as
 * soon as its record is there.
 */
export class Network {
  readonly posts = new Map<string, Stored<Post>>()
  readonly replies = new Map<string, Set<string>>()
  readonly quotes = new Map<string, Set<string>>()
  readonly likes = new Links<Like>()
  readonly reposts = new Links<Repost>()
  readonly follows = new Links<Follow>()
  readonly blocks = new Links<Block>()
  /** From list to member. */
  readonly members = new Links<ListItem>()
  readonly lists = new Map<string, Stored<List>>()
  /** By the address of the post that they guard. */
  readonly threadgates = new Map<string, Stored<Threadgate>>()
  readonly postgates = new Map<string, Stored<Postgate>>()
  /** By the verified account. */
  readonly verifications = new Map<string, Stored<Verification>[]>()
  /** Placed by labelers, on accounts and records. */
  readonly labels: Label[] = []
  /** Likes and reposts by people outside this small world. */
  readonly strangers = new Map<string, {likes: number; reposts: number}>()
  /** Followers of the same kind, by account, and those who came with a starter pack, by its address. */
  readonly crowds = new Map<string, number>()
  /** Whose posts no feed suggests, and nobody talks about: a search alone finds them. */
  readonly unsuggested = new Set<string>()
  private readonly privates = new Map<string, Private>()

  constructor(repos: Repos) {
    repos.watch((record, change) => this.follow(record, change === 'written'))
  }

  privateOf(did: string): Private {
    const found = this.privates.get(did) ?? {
      mutes: new Map(),
      listMutes: new Set(),
      threadMutes: new Set(),
      bookmarks: new Map(),
      unwanted: new Set(),
      subscriptions: new Map(),
      seenAt: new Date(0).toISOString(),
      news: [],
      notificationPreferences: {},
    }
    this.privates.set(did, found)
    return found
  }

  private follow(record: Stored, written: boolean) {
    const keep = <Value>(map: Map<string, Stored<Value>>, key: string) =>
      written ? map.set(key, record as Stored<Value>) : map.delete(key)
    const link = <Value>(links: Links<Value>, from: string, to: string) =>
      written ? links.set(from, to, record as Stored<Value>) : links.delete(from, to, record.uri)
    const gather = (map: Map<string, Set<string>>, key: string | undefined) => {
      if (!key) return
      const set = map.get(key) ?? new Set()
      map.set(key, set)
      written ? set.add(record.uri) : set.delete(record.uri)
    }
    const value = record.value as never

    switch (record.collection) {
      case 'app.zudi.feed.post': {
        const {reply} = value as Post
        const quoted = quotedUri(value)
        keep(this.posts, record.uri)
        // What a gate forbids is written all the same, but stands neither in the thread nor as a quote.
        if (!written || !reply || mayReply(this, reply.root.uri, record.did)) {
          gather(this.replies, reply?.parent.uri)
        }
        if (!written || !quoted || mayQuote(this, quoted, record.did)) gather(this.quotes, quoted)
        break
      }
      case 'app.zudi.feed.like':
        link(this.likes, record.did, (value as Like).subject.uri)
        break
      case 'app.zudi.feed.repost':
        link(this.reposts, record.did, (value as Repost).subject.uri)
        break
      case 'app.zudi.graph.follow':
        link(this.follows, record.did, (value as Follow).subject)
        break
      case 'app.zudi.graph.block':
        link(this.blocks, record.did, (value as Block).subject)
        break
      case 'app.zudi.graph.list':
        keep(this.lists, record.uri)
        break
      case 'app.zudi.graph.listitem':
        link(this.members, (value as ListItem).list, (value as ListItem).subject)
        break
      case 'app.zudi.graph.verification': {
        const {subject} = value as Verification
        const others = this.verifications.get(subject)?.filter(({uri}) => uri !== record.uri) ?? []
        this.verifications.set(subject, written ? [...others, typed(record)] : others)
        break
      }
      case 'app.zudi.feed.threadgate':
        keep(this.threadgates, (value as Threadgate).post)
        break
      case 'app.zudi.feed.postgate':
        keep(this.postgates, (value as Postgate).post)
        break
    }
  }
}

/** The record that a post quotes, alone or beside media. */
function quotedUri({embed}: Post): string | undefined {
  if (embed?.$type === 'app.zudi.embed.record') return embed.record.uri
  if (embed?.$type === 'app.zudi.embed.recordWithMedia') return embed.record.record.uri
}

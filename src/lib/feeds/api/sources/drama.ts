import type {Agent} from '@/atproto/agent'
import {getPlaylistsByDid} from '@/lib/videos/api/playlists'
import {readPosts} from '../read-posts'
import type {FeedAPI, FeedAPIResponse, FeedItem, FeedRequest} from '../types'

/** The posts of an account's series and playlists, or of one of them, in the order in which they are to be watched. */
export class DramaFeedAPI implements FeedAPI {
  private readonly agent: Agent
  private readonly did: string
  private readonly id?: string
  private uris: string[] = []

  constructor({agent, did, id}: {agent: Agent; did: string; id?: string}) {
    this.agent = agent
    this.did = did
    this.id = id
  }

  /** The cursor is the place in the list, which is read anew with the first page. */
  async fetch({cursor, limit}: FeedRequest): Promise<FeedAPIResponse> {
    if (!cursor) this.uris = await this.readUris()
    const start = Number(cursor ?? 0)
    const end = start + limit
    return {
      feed: await readPosts(this.agent, this.uris.slice(start, end)),
      cursor: end < this.uris.length ? String(end) : undefined,
    }
  }

  async peekLatest(): Promise<FeedItem | undefined> {
    return (await readPosts(this.agent, (await this.readUris()).slice(0, 1)))[0]
  }

  private async readUris() {
    const playlists = await getPlaylistsByDid(this.did)
    const read = this.id ? playlists.filter(({id}) => id === this.id) : playlists
    const uris = read.flatMap(({items = []}) => items.map(({post_uri}) => post_uri))
    return [...new Set(uris)]
  }
}

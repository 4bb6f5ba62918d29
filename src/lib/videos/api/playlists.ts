import {date, id, list, need, number, or, orNone, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'

export interface PlaylistItem {
  id: string
  post_uri: string
}

const readPlaylistItem = row<PlaylistItem>({id: need(id), post_uri: need(text)})

/** The own backend's record. It may hold more than is named here. */
export interface Playlist {
  id: string
  display_title: string
  /** "user" for a playlist that somebody made; others come by themselves. */
  source: string
  owner_did: string
  item_count?: number
  published_episodes?: number
  items?: PlaylistItem[]
  created_at?: string
}

const readPlaylist = row<Playlist>({
  id: need(id),
  display_title: or(text, ''),
  source: or(text, ''),
  owner_did: or(text, ''),
  item_count: number,
  published_episodes: number,
  items: list(readPlaylistItem),
  created_at: date,
})

type PlaylistFields = Partial<Pick<Playlist, 'display_title'>> & Record<string, unknown>

const PATH = '/api/v1/playlists'
const place = (id: string) => `${PATH}/${idInPath(id)}`

export async function getPlaylistsByDid(did: string, client = getMirvakApiClient()) {
  const reply = await client.get(withQuery(PATH, {did}))
  const playlists = unwrap(reply, orNone(list(readPlaylist))) ?? []
  return playlists.map(playlist => ({...playlist, owner_did: playlist.owner_did || did}))
}

/** For a page of series alone; a series is a playlist, which the app lists with all others. */
export const getDramaSeriesByDid = getPlaylistsByDid

/** For a page of the playlists that the backend makes; the app has none. */
export async function getAllAutoPlaylists(client = getMirvakApiClient()) {
  return unwrap(await client.get(PATH), orNone(list(readPlaylist))) ?? []
}

export async function createPlaylist(body: PlaylistFields, client = getMirvakApiClient()) {
  return unwrap(await client.post(PATH, body), readPlaylist)
}

/** For a form that changes a playlist; the app's makes, fills and deletes them. */
export async function updatePlaylist(
  id: string,
  body: PlaylistFields,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.put(place(id), body))
}

export async function deletePlaylist(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(place(id)))
}

export async function addToPlaylist(
  id: string,
  postUri: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.post(`${place(id)}/items`, {post_uri: postUri}))
}

export async function removeFromPlaylist(
  id: string,
  itemId: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(`${place(id)}/items/${idInPath(itemId)}`))
}

import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'

export interface PlaylistItem {
  id: string
  post_uri: string
}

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

export type PlaylistFields = Partial<Pick<Playlist, 'display_title'>> & Record<string, unknown>

const PATH = '/api/v1/playlists'
const place = (id: string) => `${PATH}/${encodeURIComponent(id)}`

export async function getPlaylistsByDid(did: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<Playlist[]>(withQuery(PATH, {did}))) ?? []
}

export const getDramaSeriesByDid = getPlaylistsByDid

export async function getAllAutoPlaylists(client = getMirvakApiClient()) {
  return unwrap(await client.get<Playlist[]>(PATH)) ?? []
}

export async function createPlaylist(body: PlaylistFields, client = getMirvakApiClient()) {
  return unwrap(await client.post<Playlist>(PATH, body))
}

export async function updatePlaylist(
  id: string,
  body: PlaylistFields,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.put<Playlist>(place(id), body))
}

export async function deletePlaylist(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(place(id)))
}

export async function addToPlaylist(id: string, postUri: string, client = getMirvakApiClient()) {
  return unwrap(await client.post<PlaylistItem>(`${place(id)}/items`, {post_uri: postUri}))
}

export async function removeFromPlaylist(
  id: string,
  itemId: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(`${place(id)}/items/${encodeURIComponent(itemId)}`))
}

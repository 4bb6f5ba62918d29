import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import type {World} from '../world/world'

type Item = {id: string; post_uri: string}
type Playlist = {
  id: string
  display_title: string
  source: string
  owner_did: string
  items: Item[]
} & Record<string, unknown>

export function playlists(world: World) {
  const all: Playlist[] = []
  const add = (owner_did: string, fields: Partial<Playlist>) => {
    const made = {
      display_title: '',
      ...fields,
      id: randomUUID(),
      source: 'user',
      owner_did,
      items: [],
      created_at: new Date().toISOString(),
    }
    all.push(made)
    return made as Playlist
  }
  const videos = [...world.network.posts.values()].filter(
    ({value}) => value.embed?.$type === 'app.zudi.embed.video',
  )
  const itemsOf = (posts: typeof videos) =>
    posts.map(({uri}) => ({id: randomUUID(), post_uri: uri}))
  const coast = add(didOf('tarik'), {display_title: 'The coast, slowly'})
  coast.source = 'auto'
  coast.items = itemsOf(videos)
  const evening = add(didOf('amina'), {display_title: 'For when the kiln is on'})
  evening.items = itemsOf(
    ['jonas', 'rachid', 'karim'].flatMap(name =>
      videos.filter(({uri}) => uri.includes(didOf(name))).slice(0, 1),
    ),
  )

  /** A playlist that the signed-in account may change. */
  const mine = (c: Context<Signed>) => {
    const found = all.find(({id}) => id === c.req.param('id'))
    if (!found) throw new BackendError(404, 'Playlist not found', 'NOT_FOUND')
    if (found.owner_did !== c.get('did')) throw new BackendError(403, 'Not yours', 'FORBIDDEN')
    return found
  }

  const view = (playlist: Playlist) => {
    const {length} = playlist.items
    return {...playlist, item_count: length, published_episodes: length}
  }

  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/', c => {
    const did = queryOf(c).textOr('did', undefined)
    return ok(
      c,
      all.filter(({owner_did, source}) => (did ? owner_did === did : source !== 'user')).map(view),
    )
  })
  app.post('/', async c => {
    const {requestKey: _, ...fields} = (await jsonBody(c)).all
    return ok(c, add(c.get('did'), fields))
  })
  app.put('/:id', async c => {
    const {id, owner_did, items, source, created_at} = mine(c)
    const kept = {id, owner_did, items, source, created_at}
    return ok(c, Object.assign(mine(c), (await jsonBody(c)).all, kept))
  })
  app.delete('/:id', c => {
    all.splice(all.indexOf(mine(c)), 1)
    return ok(c)
  })
  app.post('/:id/items', async c => {
    const item = {id: randomUUID(), post_uri: (await jsonBody(c)).text('post_uri')}
    mine(c).items.push(item)
    return ok(c, item)
  })
  app.delete('/:id/items/:item', c => {
    const playlist = mine(c)
    playlist.items = playlist.items.filter(({id}) => id !== c.req.param('item'))
    return ok(c)
  })
  return app
}

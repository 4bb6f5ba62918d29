import {type Context, Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import {createRandom} from '../world/random'
import type {World} from '../world/world'

const MOST_POSTS = 50
const USUAL = ['❤️', '😂', '👏', '🔥', '🙏', '😮']

/** Emoji reactions to posts: one an account and post. */
export function reactions(world: World) {
  const byPost = seeded(world)
  const app = new Hono<Signed>()

  const view = (uri: string) => {
    const emojis = [...(byPost.get(uri) ?? [])].filter(([, users]) => users.size)
    return Object.fromEntries(
      emojis.map(([emoji, users]) => [emoji, {count: users.size, users: [...users]}]),
    )
  }
  const asked = async (c: Context<Signed>) => {
    const body = await jsonBody(c)
    const uri = body.text('uri')
    if (!world.repos.get(uri)) throw new BackendError(404, 'Post not found', 'NOT_FOUND')
    const emojis = byPost.get(uri) ?? new Map<string, Set<string>>()
    byPost.set(uri, emojis)
    return {emojis, emoji: body.text('emoji')}
  }

  app.use(signedIn(world))
  app.get('/', c => {
    const uri = queryOf(c).text('uri')
    const map = view(uri)
    const totalCount = Object.values(map).reduce((sum, {count}) => sum + count, 0)
    return ok(c, {uri, reactions: map, totalCount})
  })
  app.post('/bulk', async c => {
    const uris = (await jsonBody(c)).texts('uris', MOST_POSTS)
    return ok(c, {reactions: Object.fromEntries(uris.map(uri => [uri, view(uri)]))})
  })
  app.post('/', async c => {
    const {emojis, emoji} = await asked(c)
    for (const users of emojis.values()) users.delete(c.get('did'))
    emojis.set(emoji, (emojis.get(emoji) ?? new Set()).add(c.get('did')))
    return ok(c)
  })
  app.delete('/', async c => {
    const {emojis, emoji} = await asked(c)
    emojis.get(emoji)?.delete(c.get('did'))
    return ok(c)
  })
  return app
}

/** Those who like a post sometimes also react to it. */
function seeded(world: World) {
  const random = createRandom(23)
  const byPost = new Map<string, Map<string, Set<string>>>()
  for (const {uri} of world.network.posts.values()) {
    const emojis = new Map<string, Set<string>>()
    for (const did of world.network.likes.to(uri).keys()) {
      if (did === didOf('amina') || random.next() > 0.25) continue
      const emoji = random.pick(USUAL)
      emojis.set(emoji, (emojis.get(emoji) ?? new Set()).add(did))
    }
    if (emojis.size) byPost.set(uri, emojis)
  }
  return byPost
}

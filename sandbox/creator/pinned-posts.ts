/*
 * Keeps an ordered list of pins for each person in memory, the newest first. Anyone signed in may
 * read a list by `did`, while changes go to the caller's own list and answer with the new one.
 */
import {Hono} from 'hono'
import type {PinnedPost} from '@/lib/people/api/creator-profile'
import {missing, refused} from '../backend/commerce/requests'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'

/** What people keep at the top of their posts. */
export function pinnedPosts(world: World) {
  const all = new Map<string, PinnedPost[]>()
  const of = (did: string) => all.get(did) ?? []
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/', c => ok(c, {posts: of(queryOf(c).text('did'))}))

  app.post('/', async c => {
    const did = c.get('did')
    const uri = (await jsonBody(c)).text('uri')
    const post = world.network.posts.get(uri)
    // An unknown post and somebody else's get the same 404.
    if (post?.did !== did) throw missing('Post')
    // Pinning again moves the post to the front instead of adding it twice.
    const others = of(did).filter(one => one.uri !== uri)
    all.set(did, [{id: `pin-${post.rkey}`, uri}, ...others])
    return ok(c, {posts: of(did)})
  })

  app.put('/', async c => {
    const did = c.get('did')
    const uris = (await jsonBody(c)).texts('uris')
    // Addresses that are not pinned drop out here. With A and B pinned, naming A alone is refused.
    const ordered = uris.flatMap(uri => of(did).find(one => one.uri === uri) ?? [])
    if (new Set(ordered).size !== of(did).length) throw refused('Name each pinned post once')
    all.set(did, ordered)
    return ok(c, {posts: ordered})
  })

  app.delete('/:id', c => {
    const did = c.get('did')
    // An unknown id leaves the list as it was and is still answered with success.
    const others = of(did).filter(({id}) => id !== c.req.param('id'))
    all.set(did, others)
    return ok(c, {posts: others})
  })
  return app
}

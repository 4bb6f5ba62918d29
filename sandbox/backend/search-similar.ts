import {Hono} from 'hono'
import {isShown} from '../appview/posts'
import {Viewer} from '../appview/viewer'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import type {World} from '../world/world'
import {described, wordsOf} from './feed-search'

const SHORT = 3

/** Posts with something to look at that share words with a text or another post: the most first. */
export function similar(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.post('/similar', async c => {
    const body = await jsonBody(c)
    const uri = body.textOr('uri', '')
    const kind = body.textOr('kind', '')
    const {posts} = world.network
    const source = posts.get(uri)?.value
    const said = [body.textOr('text', ''), source?.text, ...described(source?.embed)].join(' ')
    if (!said.trim()) throw new BackendError(400, 'Nothing to compare with', 'VALIDATION_ERROR')
    const asked = new Set(wordsOf(said).filter(word => word.length >= SHORT))

    const guest = new Viewer(world, 'backend', '', false)
    const uris = [...posts.values()]
      .filter(post => post.uri !== uri && isShown(guest, post))
      .map(({uri, value}) => {
        const shown = described(value.embed)
        const words = new Set(wordsOf([value.text, ...shown].join(' ')))
        const isVideo = value.embed?.$type === 'app.zudi.embed.video'
        const isFitting = shown.length > 0 && (kind !== 'video' || isVideo)
        return {uri, shared: isFitting ? [...asked].filter(word => words.has(word)).length : 0}
      })
      .filter(({shared}) => shared > 0)
      .sort((a, b) => b.shared - a.shared)
      .slice(0, body.limit(25))
      .map(({uri}) => uri)
    return ok(c, {uris})
  })
  return app
}

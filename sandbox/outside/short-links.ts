/*
 * Turns paths into seven-digit codes and back, remembering them in memory for as long as the app
 * lives.
 */
import {createHash} from 'node:crypto'
import {Hono} from 'hono'
import {NETWORK_DOMAIN} from '../world/identities'

/** The network's link shortener: it knows paths of the web client alone. */
export function shortLinks(address: string) {
  const app = new Hono()
  const paths = new Map<string, string>()
  app.post('/link', async c => {
    const {path} = await c.req.json().catch(() => ({}))
    if (typeof path !== 'string' || !path.startsWith('/')) return c.json({error: 'No path'}, 400)
    // The code comes from the path itself, so shortening a path again gives the same link. Its
    // length must agree with the pattern of the route below.
    const code = createHash('sha256').update(path).digest('hex').slice(0, 7)
    paths.set(code, path)
    return c.json({url: `${address}/${code}`})
  })
  app.get('/:code{[0-9a-f]{7}}', c => {
    const path = paths.get(c.req.param('code'))
    return path ? c.json({url: `https://${NETWORK_DOMAIN}${path}`}) : c.notFound()
  })
  return app
}

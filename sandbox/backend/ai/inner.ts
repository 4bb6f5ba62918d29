import type {Context, Hono} from 'hono'
import type {Signed} from '../../http/backend'
import type {World} from '../../world/world'

type Ask = (
  c: Context<Signed>,
  method: string,
  path: string,
  body?: object,
) => Promise<Record<string, unknown>>

/**
 * What the assistant does for somebody goes through the same door as what they do themselves, with the
 * same checks and the same records.
 */
export function asTheUser(world: World, routes: (world: World) => Hono<Signed>): Ask {
  const app = routes(world)
  app.onError(error => {
    throw error
  })
  return async (c, method, path, body) => {
    const headers = {
      authorization: c.req.header('authorization') ?? '',
      'content-type': 'application/json',
    }
    const reply = await app.request(path, {method, headers, body: body && JSON.stringify(body)})
    return (await reply.json()).data
  }
}

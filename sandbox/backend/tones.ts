import {Hono} from 'hono'
import sharp from 'sharp'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {pictureAnswer} from '../pictures/answer'
import type {World} from '../world/world'

const MOST = 40
/** Enough to tell a colour by. */
const WIDTH = 64

/** The colours that pictures are of. */
export function tones(world: World) {
  async function toneOf(url: string): Promise<string | null> {
    const [cid] = url.match(/bafk[a-z2-7]+/) ?? []
    const file = cid ? world.repos.file(cid) : undefined
    if (!file?.mimeType.startsWith('image/')) return null
    const bytes = await (await pictureAnswer(file, WIDTH)).arrayBuffer()
    const {r, g, b} = (await sharp(Buffer.from(bytes)).stats()).dominant
    return `#${[r, g, b].map(part => part.toString(16).padStart(2, '0')).join('')}`
  }

  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.post('/', async c => {
    const urls = (await jsonBody(c)).texts('urls', MOST)
    const found = await Promise.all(urls.map(async url => [url, await toneOf(url)]))
    return ok(c, {tones: Object.fromEntries(found)})
  })
  return app
}

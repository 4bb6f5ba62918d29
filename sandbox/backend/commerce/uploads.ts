import {Hono} from 'hono'
import sharp from 'sharp'
import {accountOf, ok, type Signed} from '../../http/backend'
import {uploadAddress} from '../../world/market/seed'
import type {World} from '../../world/world'
import {refused} from './requests'

/** Keeps a picture for a shop, in three sizes. */
export function uploads(world: World) {
  const app = new Hono<Signed>()

  app.post('/upload-image', async c => {
    accountOf(c)
    const image = (await c.req.formData().catch(() => undefined))?.get('image')
    if (!(image instanceof File)) throw refused('"image" must be a file')
    const bytes = new Uint8Array(await image.arrayBuffer())
    const size = await sharp(bytes)
      .metadata()
      .catch(() => undefined)
    if (!size) throw refused('This is not a picture', 'NOT_A_PICTURE')
    const cid = world.repos.addFile(bytes, image.type).ref.$link
    const urls = Object.fromEntries(
      ['thumb', 'medium', 'full'].map(name => [name, uploadAddress(world, cid, `${name}.jpg`)]),
    )
    return ok(c, {urls, width: size.width, height: size.height})
  })

  return app
}

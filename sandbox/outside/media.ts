import {Hono} from 'hono'
import {partAnswer} from '../http/parts'
import {gifAnswer, pictureAnswer} from '../pictures/answer'
import type {World} from '../world/world'
import {streamOf} from './streams'

/** How wide the public image service makes each kind. */
const WIDTHS: Record<string, number> = {
  avatar: 256,
  avatar_thumbnail: 128,
  banner: 1200,
  feed_thumbnail: 720,
  feed_fullsize: 1600,
}
const GIF_WIDTH = 360
/** The sizes that the own backend keeps of a picture for its shops. */
const UPLOADS: Record<string, number> = {'thumb.jpg': 320, 'medium.jpg': 800, 'full.jpg': 1600}

const TYPES: Record<string, string> = {
  m3u8: 'application/vnd.apple.mpegurl',
  m4s: 'video/mp4',
  vtt: 'text/vtt',
}

/** The network's public images, video posters and GIFs. */
export function media(world: World) {
  const app = new Hono()
  const missing = () => new Response('Not found', {status: 404})

  app.get('/img/:kind/plain/:did/:file', c => {
    const file = world.repos.file(c.req.param('file').split('@')[0])
    const width = WIDTHS[c.req.param('kind')]
    return file && width ? pictureAnswer(file, width) : missing()
  })

  app.get('/uploads/:file/:name', c => {
    const file = world.repos.file(c.req.param('file'))
    const width = UPLOADS[c.req.param('name')]
    if (file && width) return pictureAnswer(file, width)
    return file?.content instanceof Uint8Array
      ? partAnswer(c, file.content, 'video/mp4')
      : missing()
  })

  app.get('/video/:did/:cid/thumbnail.jpg', c => {
    const {cid} = c.req.param()
    const file = world.repos.file(cid)
    if (!file) return missing()
    // Nothing here reads a film: an uploaded one shows what the browser's camera sees.
    const content =
      file.content instanceof Uint8Array ? {name: 'coast', width: 720, height: 1280} : file.content
    return pictureAnswer({mimeType: 'image/jpeg', content}, 720)
  })

  /** The playlist of a video, its parts and its captions. */
  app.get('/video/:did/:cid/:part', async c => {
    const {did, cid, part} = c.req.param()
    const bytes = (await streamOf(world, did, cid))?.get(part)
    if (!bytes) return missing()
    const type = TYPES[part.split('.').at(-1) ?? ''] ?? 'application/octet-stream'
    const reply = partAnswer(c, bytes, type)
    reply.headers.set('access-control-allow-origin', '*')
    return reply
  })

  /** The id holds what the GIF shows (see the seeded posts). */
  app.get('/gif/:id/:file', c => {
    const [scene] = c.req.param('id').split('AAAA')
    const name = Buffer.from(scene, 'hex').toString()
    return gifAnswer({name, width: 1200, height: 900}, GIF_WIDTH)
  })

  app.get('/link-meta', c => {
    const address = c.req.query('url') ?? ''
    if (!URL.canParse(address)) return c.json({error: 'Invalid URL'})
    const {hostname, pathname} = new URL(address)
    const words = (pathname.split('/').findLast(Boolean) ?? hostname).replace(/[-_]/g, ' ')
    const image = world.repos.addPicture(`harbour ${address}`, 1400, 700)
    return c.json({
      error: '',
      url: address,
      title: words[0].toUpperCase() + words.slice(1),
      description: `A page on ${hostname}`,
      image: `${world.addresses.backend}/img/feed_fullsize/plain/page/${image.ref.$link}@jpeg`,
    })
  })

  return app
}

import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {BackendError} from '../http/errors'
import {partAnswer} from '../http/parts'
import {isExpired, readToken, signToken} from '../http/tokens'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

/** Every key begins with it, so that an address without its host is the key of its file. */
const FOLDER = 'storage'
const AUDIENCE = 'storage'
const QUARTER_HOUR = 900

interface StoredMedia {
  bytes: Uint8Array
  type: string
}

/** The files that videos are made of, and the finished ones. Each account has a folder of its own. */
class MediaStorage {
  private readonly files = new Map<string, StoredMedia>()

  constructor(private readonly world: World) {}

  newKey = (did: string, extension: string) => `${FOLDER}/${did}/${randomUUID()}.${extension}`

  isOf = (key: string, did: string) => key.startsWith(`${FOLDER}/${did}/`)

  get = (key: string) => this.files.get(key)

  put(key: string, file: StoredMedia) {
    this.files.set(key, file)
    return this.addressOf(key)
  }

  /** Takes one file of this type, without any other token. */
  uploadUrl(key: string, type: string) {
    const token = signToken({aud: AUDIENCE, sub: key, jti: type}, QUARTER_HOUR)
    return `${this.addressOf(key)}?signature=${token}`
  }

  addressOf = (key: string) => `${this.world.addresses.backend}/${encodeURI(key)}`
}

export const storageOf = perWorld(world => new MediaStorage(world))

export function mediaStorage(world: World) {
  const storage = storageOf(world)
  const app = new Hono()

  app.get(`/${FOLDER}/*`, c => {
    const file = storage.get(decodeURI(c.req.path.slice(1)))
    return file ? partAnswer(c, file.bytes, file.type) : new Response('Not found', {status: 404})
  })

  app.put(`/${FOLDER}/*`, async c => {
    const key = decodeURI(c.req.path.slice(1))
    const type = c.req.header('content-type') ?? ''
    const claims = readToken(c.req.query('signature') ?? '')
    const isMeant = claims?.aud === AUDIENCE && claims.sub === key && claims.jti === type
    if (!isMeant || isExpired(claims) || c.req.header('authorization')) {
      throw new BackendError(403, 'The signature does not match', 'SIGNATURE_MISMATCH')
    }
    storage.put(key, {bytes: new Uint8Array(await c.req.arrayBuffer()), type})
    return c.body(null, 200)
  })
  return app
}

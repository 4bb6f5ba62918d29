import {createHash} from 'node:crypto'
import {Hono} from 'hono'
import {partAnswer} from '../http/parts'

const BYTES = 300_000
const TIERS = ['lite', 'standard', 'pro']

/** No phone could load them; they are as long as they say, and each is different. */
const fileOf = (id: string) => {
  const seed = createHash('sha256').update(id).digest()
  return Uint8Array.from({length: BYTES}, (_, at) => seed[at % seed.length]! ^ (at >> 8))
}

/** Language models for phones: their list, and the files. */
export function models(address: string) {
  const app = new Hono()
  const specOf = (id: string, tier: string, sha256: string) => ({
    id,
    tier,
    version: '1',
    name: `Sandbox ${tier}`,
    bytes: BYTES,
    ctx: 2048,
    sha256,
    url: `${address}/models/${id}.gguf`,
  })
  app.get('/manifest.json', c => {
    const good = TIERS.map(tier => {
      const id = `sandbox-${tier}`
      return specOf(id, tier, createHash('sha256').update(fileOf(id)).digest('hex'))
    })
    return c.json({models: [...good, specOf('sandbox-spoilt', 'spoilt', '0'.repeat(64))]})
  })
  app.get('/:file{.+\\.gguf}', c => {
    const id = c.req.param('file').replace(/\.gguf$/, '')
    return partAnswer(c, fileOf(id), 'application/octet-stream')
  })
  return app
}

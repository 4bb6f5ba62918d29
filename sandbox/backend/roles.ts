import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import sharp from 'sharp'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {missing, refused} from './commerce/requests'

interface Application {
  id: string
  status: string
  details: Record<string, unknown>
  documents: {kind: string; url: string}[]
  review_note: string | null
  created_at: string
}

interface Standing {
  status: string
  application: Application
}

/** Who shows people around, and the papers that they handed in. */
class Guides {
  readonly standings = new Map<string, Standing>()
  readonly papers = new Map<string, {owner: string; bytes: Uint8Array<ArrayBuffer>; type: string}>()

  /** As the people who look at applications decide. */
  decide(did: string, status: string, review_note: string | null = null) {
    const standing = this.standings.get(did)
    if (!standing) throw new Error('There is no application')
    standing.status = status
    Object.assign(standing.application, {status, review_note})
  }
}

export const guidesOf = perWorld(() => new Guides())

const KINDS = ['id', 'licence']

/** What accounts may do besides. */
export function roles(world: World) {
  const guides = guidesOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/me', c => {
    const standing = guides.standings.get(c.get('did'))
    if (!standing) return ok(c, {roles: []})
    const {status, application} = standing
    const hasLicence = application.documents.some(({kind}) => kind === 'licence')
    const gaps = status === 'approved' && !hasLicence ? ['licence'] : []
    return ok(c, {roles: [{role: 'guide', status, detail: {gaps}, application}]})
  })

  app.post('/guide/documents', async c => {
    const form = await c.req.formData().catch(() => undefined)
    const file = form?.get('file')
    const kind = form?.get('kind')
    if (!(file instanceof File)) throw refused('"file" must be a file')
    if (!KINDS.includes(String(kind))) throw refused('"kind" must be id or licence')
    const bytes = new Uint8Array(await file.arrayBuffer())
    const isPicture = await sharp(bytes)
      .metadata()
      .then(Boolean)
      .catch(() => false)
    if (!isPicture) throw refused('This is not a picture', 'NOT_A_PICTURE')
    const id = randomUUID()
    guides.papers.set(id, {owner: c.get('did'), bytes, type: file.type})
    return ok(c, {url: `${world.addresses.backend}/api/v1/roles/guide/documents/${id}`})
  })

  app.get('/guide/documents/:id', c => {
    const paper = guides.papers.get(c.req.param('id'))
    if (paper?.owner !== c.get('did')) throw missing('Document')
    return c.body(paper.bytes, 200, {'content-type': paper.type, 'cache-control': 'no-store'})
  })

  app.post('/guide/apply', async c => {
    const body = await jsonBody(c)
    const did = c.get('did')
    const details = {
      name: body.text('name'),
      phone: body.text('phone'),
      city: body.text('city'),
      languages: body.texts('languages'),
      offer: body.text('offer'),
      licence_number: body.textOr('licenceNumber', null),
    }
    const documents = body.list('documents') as Application['documents']
    const isOwn = ({url}: {url: string}) =>
      guides.papers.get(String(url).split('/').pop() ?? '')?.owner === did
    if (!documents.every(isOwn)) throw refused('Hand in your own papers')
    if (!documents.some(({kind}) => kind === 'id')) {
      throw refused('Add a photo of your identity card')
    }
    if (!details.languages.length || !details.name.trim()) throw refused('Tell who you are')
    const before = guides.standings.get(did)
    const status = before?.status === 'approved' ? 'approved' : 'pending'
    const application: Application = {
      id: before?.application.id ?? randomUUID(),
      status,
      details,
      documents,
      review_note: null,
      created_at: new Date().toISOString(),
    }
    guides.standings.set(did, {status, application})
    return ok(c, {application})
  })

  app.post('/guide/withdraw', async c => {
    await jsonBody(c)
    if (!guides.standings.has(c.get('did'))) throw missing('Application')
    guides.decide(c.get('did'), 'withdrawn')
    return ok(c)
  })

  return app
}

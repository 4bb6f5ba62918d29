import {type Context, Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'
import {inLanguageOf, jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {missing} from '../commerce/requests'
import {applyTemplate} from './apply'
import {studioOf} from './studio'
import {CHECK_IN, CHECK_OUT, CURRENCY, type Said, TEMPLATES, type Template} from './templates'

const wordsOf = (text: string) =>
  plainText(text)
    .split(/[^\p{L}\p{N}]+/u)
    .filter(word => word.length > 2)

/** How many of the words speak of it. */
function fitOf({key, title, tagline, words, services}: Template, asked: string[]) {
  const own = new Set(
    wordsOf([key, words, ...title, ...tagline, ...services.flatMap(one => one.title)].join(' ')),
  )
  return asked.filter(word => own.has(word) || own.has(word.replace(/s$/, ''))).length
}

/** Ready-made businesses, which make a store out of a few answers. */
export function playbooks(world: World) {
  const studio = studioOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const view = (c: Context<Signed>) => (template: Template) => {
    const say = (said: Said) => inLanguageOf(c, said)
    const {key, vertical, title, tagline, services, resources} = template
    return {
      key,
      vertical,
      title: say(title),
      tagline: say(tagline),
      defaultCurrency: CURRENCY,
      services: services.map(({key, title, price, minutes, capacity, unit = 'slot'}) => ({
        key,
        title: say(title),
        price,
        durationMinutes: minutes,
        bookingUnit: unit,
        capacity,
        ...(unit === 'night' && {checkInTime: CHECK_IN, checkOutTime: CHECK_OUT}),
        confirmationMode: 'auto',
      })),
      resources: resources.map(({key, kind, skills}) => ({key, kind, skills})),
    }
  }
  const named = (key: string) => {
    const found = TEMPLATES.find(one => one.key === key)
    if (!found) throw missing('Playbook')
    return found
  }

  app.get('/', c => {
    const vertical = queryOf(c).textOr('vertical', '')
    const found = TEMPLATES.filter(one => !vertical || one.vertical === vertical)
    return ok(c, found.map(view(c)))
  })
  app.get('/suggest', c => {
    const asked = wordsOf(queryOf(c).text('q'))
    const found = TEMPLATES.map(template => ({template, fit: fitOf(template, asked)}))
      .filter(({fit}) => fit)
      .toSorted((a, b) => b.fit - a.fit)
    return ok(
      c,
      found.map(({template}) => view(c)(template)),
    )
  })
  app.get('/:key', c => ok(c, view(c)(named(c.req.param('key')))))

  app.post('/apply', async c => {
    const did = c.get('did')
    const body = await jsonBody(c)
    const template = named(body.text('playbook_key'))
    const projectId = body.textOr('project_id', '')
    const project = projectId ? studio.project(did, projectId) : undefined
    const owner = project?.owner ?? did
    studio.checkAge(owner)
    const say = (said: Said) => inLanguageOf(c, said)
    return ok(c, applyTemplate({studio, owner, project, template, body, say}))
  })
  return app
}

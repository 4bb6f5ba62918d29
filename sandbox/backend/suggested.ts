import {Hono} from 'hono'
import {feedEntries} from '../appview/generators'
import {Viewer} from '../appview/viewer'
import {jsonBody, queryOf, type Signed, signedIn} from '../http/backend'
import {pageBy} from '../world/paging'
import type {World} from '../world/world'

/** Posts that fit what the reader lately liked, in the languages that they read. */
export function suggested(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.post('/', async c => {
    const body = await jsonBody(c)
    const words = new Set(body.texts('taste').flatMap(wordsOf))
    const langs = body.texts('langs').map(lang => lang.slice(0, 2))
    const viewer = new Viewer(world, 'backend', c.get('did'))
    const entries = feedEntries(viewer, 'discover')
      .filter(({post}) => !langs.length || post.value.langs?.some(lang => langs.includes(lang)))
      .map(entry => ({entry, fits: wordsOf(entry.post.value.text).filter(one => words.has(one))}))
      .toSorted((a, b) => b.fits.length - a.fits.length)
    const page = pageBy(entries, body, ({entry}) => entry.post.uri, 30)
    const feed = page.items.map(({entry}) => ({post: entry.post.uri}))
    return c.json({success: true, data: {feed, cursor: page.cursor}, feed, cursor: page.cursor})
  })
  return app
}

const MIN_WORD = 5
const wordsOf = (text: string) =>
  text
    .toLowerCase()
    .split(/[^\p{L}]+/u)
    .filter(word => word.length >= MIN_WORD)

const MOST_SEEDS = 20

/** Whom a new account follows at first. Answers without the envelope of the other paths. */
export function suggestedUsers(world: World) {
  const app = new Hono<Signed>()
  app.get('/', c => {
    const count = queryOf(c).limit(5, MOST_SEEDS)
    const {follows} = world.network
    const dids = world.accounts
      .all()
      .filter(({host, status, signupQueued}) => host === 'own' && !status && !signupQueued)
      .sort((a, b) => follows.to(b.did).size - follows.to(a.did).size)
      .slice(0, count)
      .map(({did}) => did)
    return c.json({dids})
  })
  return app
}

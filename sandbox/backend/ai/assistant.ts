import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {World} from '../../world/world'
import {refused} from '../commerce/requests'
import {questionOf, talksOf} from './account'
import {replyTo} from './replies'
import {turnsOf} from './turns'
import {type Said, sayIn} from './words'

const MOST_IMAGES = 4
const STEPS: [tool: string, label: Said][] = [
  ['read', ['Reading your question', 'Je lis votre question', 'أقرأ سؤالك']],
  ['look', ['Looking around', 'Je regarde autour de moi', 'أبحث حولي']],
  ['write', ['Writing the answer', 'J’écris la réponse', 'أكتب الجواب']],
]

/** Answers at once, and tells on the way what it does for whoever gave the turn an id. */
export function assistant(world: World) {
  const talks = talksOf(world)
  const turns = turnsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.post('/', async c => {
    const did = c.get('did')
    const body = await jsonBody(c)
    const question = questionOf(body)
    const {language} = question
    const images = body.has('images') ? body.list('images') : []
    if (images.length > MOST_IMAGES) throw refused(`Send ${MOST_IMAGES} pictures at most`)
    talks.speaks(did, language)
    const usage = talks.count(did)
    const turnId = body.textOr('turnId', '')
    if (turnId) {
      const steps = STEPS.map(([tool, label]) => ({tool, label: sayIn(label, language)}))
      await turns.work(did, turnId, steps)
    }
    const reply = replyTo(world, did, {...question, hasPictures: images.length > 0})
    const {text: aiText, cards, tries} = reply
    if (tries === 'fail') throw new BackendError(503, 'The assistant is resting', 'UNAVAILABLE')
    return ok(c, {aiText, cards, navigate: null, usage})
  })

  app.get('/progress/:turn', c => ok(c, {steps: turns.read(c.get('did'), c.req.param('turn'))}))

  return app
}

import {type Context, Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {isRecord} from '../../http/fields'
import {didOf} from '../../world/identities'
import type {World} from '../../world/world'
import {products} from '../commerce/products'
import {missing} from '../commerce/requests'
import {store} from '../commerce/store'
import {personOf} from '../commerce/views'
import {studioOf} from '../studio/studio'
import {askedIn} from './asked'
import {asTheUser} from './inner'
import {DRAFTS} from './list-it'
import {KEPT_SETUP, newRecordId} from './records'
import {replyTo} from './replies'
import {type Told, thingIn} from './thing'
import {turnsOf} from './turns'
import {type Said, sayIn, wordOf} from './words'

type Session = {
  owner: string
  stage: 'what' | 'delivery' | 'photos' | 'open' | 'done'
  things: ({id: string} & Told)[]
  /** What was said of the first thing before anybody saw it. */
  told?: Told
  /** Whoever has a shop begins another one. */
  projectId?: string
}
type Ask = {question: string; choices: string[]}
type Answer = {steps: string[]; text: string; ask: Ask | null}

const LABELS: Record<string, Said> = {
  create_business: ['Opening your shop', 'J’ouvre votre boutique', 'أفتح متجرك'],
  set_look: ['Choosing its look', 'Je choisis son style', 'أختار مظهره'],
  add_items: ['Putting things on the shelf', 'Je range les étagères', 'أرتب الرفوف'],
  go_live: ['Turning the sign', 'Je retourne l’écriteau', 'أقلب اللافتة'],
}
const DELIVERY: [question: Said, ...choices: Said[]] = [
  ['How do people get it?', 'Comment les gens le reçoivent-ils ?', 'كيف يصل إلى الناس؟'],
  ['They pick it up', 'Ils viennent le chercher', 'يأتون لأخذه'],
  ['I bring it', 'Je l’apporte', 'أوصله بنفسي'],
  ['By post', 'Par la poste', 'بالبريد'],
]
const OPENING: [question: Said, ...choices: Said[]] = [
  ['Shall I open it now?', 'Je l’ouvre maintenant ?', 'هل أفتحه الآن؟'],
  ['Open it', 'Ouvrez-la', 'افتحه'],
  ['Not yet', 'Pas encore', 'ليس بعد'],
]
const BOTH: Said = [
  'What is it, and what should it cost?',
  'Qu’est-ce que c’est, et à quel prix ?',
  'ما هو، وبكم تبيعه؟',
]
const NAMING: Said = ['What is it?', 'Qu’est-ce que c’est ?', 'ما هو؟']
const PRICING: Said = ['What should it cost?', 'À quel prix ?', 'بكم تبيعه؟']
const TEXTS = {
  made: [
    'Your shop has a name and a shelf.',
    'Votre boutique a un nom et une étagère.',
    'صار لمتجرك اسم ورفّ.',
  ],
  photos: [
    'Good. Now show me what you sell: two or three photos are enough.',
    'Bien. Montrez-moi ce que vous vendez : deux ou trois photos suffisent.',
    'جيد. أرني الآن ما تبيعه: صورتان أو ثلاث تكفي.',
  ],
  named: ['This is there now: {what}.', 'Il y a maintenant : {what}.', 'يوجد الآن: {what}.'],
  shelf: [
    'They look good on the shelf.',
    'Ils font bel effet sur l’étagère.',
    'تبدو جميلة على الرف.',
  ],
  open: ['Your shop is open.', 'Votre boutique est ouverte.', 'متجرك مفتوح.'],
  draft: [
    'Your shop is open. What is not complete yet waits there as a draft.',
    'Votre boutique est ouverte. Ce qui n’est pas encore complet y attend en brouillon.',
    'متجرك مفتوح. ما لم يكتمل بعد ينتظر فيه كمسودة.',
  ],
  waits: [
    'It waits. Say “open” when you are ready.',
    'Elle attend. Dites « ouvrir » quand vous serez prêt.',
    'سينتظر. قل «افتح» حين تكون جاهزًا.',
  ],
} satisfies Record<string, Said>

const YES = /\b(open|yes|ouvr\w*|oui)\b|افتح|نعم/i
const NO = wordOf('no|non|not|not yet|later|pas|pas encore|plus tard', '^لا|ليس بعد|لاحقا')
const LONGEST_NAME = 40
const LIMIT = /\blimite?\b/i

/** A business comes about by talking. Who closes the talk finds it as it was. */
export function setup(world: World) {
  const sessions = new Map<string, Session>([
    [KEPT_SETUP, {owner: didOf('amina'), stage: 'photos', things: []}],
  ])
  const keepStore = asTheUser(world, store)
  const sell = asTheUser(world, products)
  const studio = studioOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const named = (c: Context<Signed>) => {
    const session = sessions.get(c.req.param('sid') ?? '')
    if (session?.owner !== c.get('did')) throw missing('Setup')
    return session
  }

  /** The shop, or another one beside it. */
  const begin = async (c: Context<Signed>, session: Session, about: string) => {
    const {owner} = session
    const {displayName = ''} = personOf(world, owner)
    if (!world.market.storeOf(owner)?.storeName) {
      await keepStore(c, 'PUT', '/', {storeName: displayName, storeDescription: about})
      return
    }
    studio.checkRoom(owner)
    const name = about || displayName
    const title = name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME)}…` : name
    const project = studio.add({owner, title, vertical: 'ecommerce', capabilities: ['commerce']})
    studio.openStore(owner, project, {storeDescription: about})
    session.projectId = project.id
  }

  /** Each stage does its part and asks for the next. */
  const goOn = async (
    c: Context<Signed>,
    session: Session,
    {words, language, photos}: {words: string; language: string; photos: Photo[]},
  ): Promise<Answer> => {
    const say = (said: Said) => sayIn(said, language)
    const askOf = ([question, ...choices]: Said[]) => ({
      question: say(question!),
      choices: choices.map(say),
    })
    const askFor = ({title, price}: Told) =>
      title && price ? askOf(OPENING) : askOf([title ? PRICING : price ? NAMING : BOTH])
    const onShelf = ({title, price}: Told) =>
      title && price ? say(TEXTS.named).replace('{what}', () => `${title}, ${price} MAD`) : ''

    if (photos.length) {
      const isFirst = session.stage === 'what'
      const told = words ? thingIn(words) : (session.told ?? {})
      if (isFirst) await begin(c, session, told.title ?? '')
      session.told = undefined
      const {id} = await sell(c, 'POST', '/', {
        ...(DRAFTS[language] ?? DRAFTS.en),
        ...(told.title && {title: told.title, description: ''}),
        images: photos.flatMap(({url}) => url ?? []),
        price: told.price ?? 0,
        status: 'draft',
        projectId: session.projectId,
      })
      session.things.push({id: String(id), ...told})
      session.stage = 'open'
      const steps = isFirst ? ['create_business', 'add_items'] : ['add_items']
      return {steps, text: `${say(TEXTS.shelf)} ${onShelf(told)}`.trim(), ask: askFor(told)}
    }
    if (/[?؟]\s*$/.test(words)) {
      const {text} = replyTo(world, session.owner, {query: words, language})
      return {steps: [], text, ask: null}
    }
    if (session.stage === 'what') {
      if (askedIn(words).isSelling) session.told = thingIn(words)
      // A shop is about the thing, not about the wish to be rid of it.
      await begin(c, session, session.told?.title ?? words)
      session.stage = 'delivery'
      const steps = ['create_business', 'set_look']
      return {steps, text: say(TEXTS.made), ask: askOf(DELIVERY)}
    }
    if (session.stage === 'delivery' || session.stage === 'photos') {
      session.stage = 'photos'
      return {steps: [], text: say(TEXTS.photos), ask: null}
    }
    const last = session.things.at(-1)
    if (!YES.test(words)) {
      const told = NO.test(words) ? {} : thingIn(words)
      const title = last?.title ?? told.title
      const price = last?.price ?? told.price
      if (!last || (title === last.title && price === last.price)) {
        return {steps: [], text: say(TEXTS.waits), ask: null}
      }
      const product = world.market.products.get(last.id)
      if (product && !last.title && title) Object.assign(product, {title, description: ''})
      if (product && price) product.price = price
      Object.assign(last, {title, price})
      return {steps: [], text: onShelf(last), ask: askFor(last)}
    }
    // Nothing is sold under a name or for a price that its seller never gave.
    const products = session.things.map(({id, title, price}) => {
      const product = world.market.products.get(id)
      const isReady = title && price && product?.images.length
      if (isReady) product.status = 'active'
      return isReady
    })
    session.stage = 'done'
    const text = say(products.every(Boolean) ? TEXTS.open : TEXTS.draft)
    return {steps: ['go_live'], text, ask: null}
  }

  app.post('/', async c => {
    ;(await jsonBody(c)).text('language')
    const sid = newRecordId('setup')
    sessions.set(sid, {owner: c.get('did'), stage: 'what', things: []})
    return ok(c, {sid})
  })

  app.post('/:sid', async c => {
    const session = named(c)
    const body = await jsonBody(c)
    const words = body.text('words')
    const language = body.text('language')
    if (LIMIT.test(words)) return ok(c, {text: '', ask: null, steps: [], failed: 'limit'})
    const photos = (body.has('photos') ? body.list('photos') : []).filter(isPhoto)
    const {steps, ...answer} = await goOn(c, session, {words, language, photos})
    const wanted = steps.map(tool => ({tool, label: sayIn(LABELS[tool], language)}))
    const done = await turnsOf(world).work(session.owner, body.text('turnId'), wanted)
    const told = done.map(({id, tool, status}) => ({id, tool, status}))
    return ok(c, {...answer, steps: told, failed: null})
  })

  app.delete('/:sid', c => {
    named(c)
    return ok(c)
  })

  return app
}

type Photo = {media: string; data: string; url?: string}
const isPhoto = (value: unknown): value is Photo =>
  isRecord(value) && typeof value.data === 'string' && value.media === 'image/jpeg'

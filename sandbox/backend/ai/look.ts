import {says, sentenceOf} from '@/lib/sentences/sentence'
import {townNamed} from '@/lib/sentences/towns'
import type {World} from '../../world/world'
import {townsOf} from '../users'
import {askedIn, type Term, tradeAt} from './asked'
import type {Card} from './cards'
import {type Offer, offersFor} from './offers'
import {type Said, sayIn} from './words'

/** Longer ones ask for advice. */
const MOST_TERMS = 5
const MOST_CARDS = 3
/** One goes there. Parcels come from anywhere, and a bed is wanted far from home. */
const FIXED = ['service', 'kitchen', 'place']

/** A name tells more than a description. */
function weigh({kind, title, about = []}: Offer, {names, trade}: Term) {
  const isIn = (text: string) => {
    const sentence = sentenceOf(text)
    const isOfTrade = (_: unknown, at: number) => tradeAt(sentence.words, at)?.value.name === trade
    // Who makes couscous need not make pizza.
    const isTrading = trade !== undefined && kind !== 'kitchen'
    return says(sentence, names) || (isTrading && sentence.words.some(isOfTrade))
  }
  const found = isIn(title) ? 2 : isIn(about.join(' ')) ? 1 : 0
  // Of two who teach, it is the one who says "maths".
  return found && says(sentenceOf(`${title} ${about.join(' ')}`), names) ? found + 0.5 : found
}

/** What fits best: it has every word, or is called by half of them. */
function fitting(offers: Offer[], terms: Term[], only?: Offer['kind']) {
  const isOnlyExtra = !only && terms.every(({isExtra}) => isExtra)
  const weighed = offers.flatMap(offer => {
    if (only && offer.kind !== only) return []
    const weights = terms.map(term => ({...term, weight: weigh(offer, term)}))
    const needed = weights.filter(({isExtra}) => isOnlyExtra || !isExtra)
    const isFitting =
      needed.every(({weight}) => weight) ||
      needed.filter(({weight}) => weight >= 2).length * 2 >= needed.length
    return isFitting ? [{offer, weight: weights.reduce((sum, {weight}) => sum + weight, 0)}] : []
  })
  const most = Math.max(...weighed.map(({weight}) => weight))
  return weighed.filter(({weight}) => weight === most).map(({offer}) => offer)
}

const TEXTS = {
  found: ['Here is what I found.', 'Voici ce que j’ai trouvé.', 'هذا ما وجدته.'],
  told: ['I know of this: {what}.', 'Je connais ceci : {what}.', 'أعرف هذا: {what}.'],
  open: [
    'I found no {what}, but this is open now.',
    'Je n’ai pas trouvé de {what}, mais voici ce qui est ouvert maintenant.',
    'لم أجد {what}، لكن هذا مفتوح الآن.',
  ],
  cheap: ['The cheapest comes first.', 'Le moins cher vient en premier.', 'الأرخص أولًا.'],
  elsewhere: [
    'I found nothing {where}, but this is elsewhere.',
    'Je n’ai rien trouvé {where}, mais ceci existe ailleurs.',
    'لم أجد شيئًا {where}، لكن هذا موجود في مكان آخر.',
  ],
  nothing: [
    'I found nothing for “{what}”. What else could it be called?',
    'Je n’ai rien trouvé pour « {what} ». Comment pourrait-on l’appeler autrement ?',
    'لم أجد شيئًا باسم «{what}». بأي اسم آخر قد أجده؟',
  ],
  empty: [
    'I know of nothing {where} yet. What are you looking for?',
    'Je ne connais encore rien {where}. Que cherchez-vous ?',
    'لا أعرف شيئًا {where} بعد. عمّ تبحث؟',
  ],
  where: [
    'Gladly. In which town are you?',
    'Volontiers. Dans quelle ville êtes-vous ?',
    'بكل سرور. في أي مدينة أنت؟',
  ],
  near: ['near you', 'près de chez vous', 'قربك'],
  in: ['in {what}', 'à {what}', 'في {what}'],
} satisfies Record<string, Said>

const YES =
  /^(?:yes|yes please|yeah|sure|ok|okay|oui|ouais|d’accord|volontiers|wakha|ah|iyeh|نعم|أجل|واخا|إيه)[\s.!]*$/iu

const fill = (text: string, what: string) => text.replace(/\{\w+\}/, what)

/** What is wanted whatever the words are: then they only tell where, and that it is to cost little. */
type Wanted = {isWanted: (offer: Offer) => boolean; text: string; most: number}

/** Looks for what a question names; nothing where it asks for no thing. */
export function lookFor(
  world: World,
  did: string,
  {query, language}: {query: string; language: string},
  wanted?: Wanted,
): {text: string; cards: Card[]} | undefined {
  const say = (said: Said, what = '') => fill(sayIn(said, language), what)
  const {terms, only, town: named, isWish, isKnowledge, isCheap} = askedIn(query)
  const town = named?.name ?? townsOf(world).get(did)
  const where = named ? say(TEXTS.in, named.said) : say(TEXTS.near)
  const isYes = YES.test(query.trim())
  if (isYes && !town) return {text: say(TEXTS.where), cards: []}

  const isIn = (offer: Offer) => townNamed(offer.town ?? '') === town
  const isNear = (offer: Offer) =>
    named ? isIn(offer) : !town || !FIXED.includes(offer.kind) || isIn(offer)
  const all = offersFor(world, did)
  const isSearch = terms.length > 0 || only !== undefined || isCheap
  if (!wanted && (isYes || (named && !isSearch))) {
    const there = all.filter(isIn)
    const first = there.filter(({kind}, at) => there.findIndex(one => one.kind === kind) === at)
    const cards = cardsOf(first)
    return {text: cards.length ? say(TEXTS.found) : say(TEXTS.empty, where), cards}
  }
  if (!wanted && (!isSearch || isKnowledge || terms.length > MOST_TERMS)) return

  const what = terms.flatMap(({said, isExtra}) => (isExtra ? [] : said)).join(' ') || query.trim()
  const wished = wanted ? all.filter(wanted.isWanted) : fitting(all, terms, only)
  const isUncooked = !wished.length && only === 'kitchen'
  const kitchens = isUncooked ? all.filter(({kind}) => kind === 'kitchen') : []
  const open = kitchens.some(isNear) ? kitchens.filter(isNear) : kitchens
  // What no kitchen makes, somebody may cook at one's home.
  const cooks = isUncooked && !isCheap ? fitting(all, terms, 'service') : []
  const found = [...wished, ...open, ...cooks]
  if (!found.length) {
    return isWish || named ? {text: say(TEXTS.nothing, what), cards: []} : undefined
  }
  const near = found.filter(isNear)
  const isOnlyNear = near.length > 0 && (wanted || named)
  const best = isOnlyNear ? near : [...new Set([...near, ...found])]
  if (isCheap) best.sort((a, b) => (a.price ?? Infinity) - (b.price ?? Infinity))
  const cards = cardsOf(best, wanted?.most)
  if (!cards.length) {
    const names = best.slice(0, MOST_CARDS).map(({title}) => title)
    return {text: say(TEXTS.told, names.join(', ')), cards}
  }
  if (!near.length) return {text: say(TEXTS.elsewhere, where), cards}
  const text = wanted?.text ?? (open.length ? say(TEXTS.open, what) : say(TEXTS.found))
  return {text: isCheap && cards.length > 1 ? `${text} ${say(TEXTS.cheap)}` : text, cards}
}

const cardsOf = (offers: Offer[], most = MOST_CARDS) =>
  offers
    .flatMap(({card}) => card ?? [])
    .slice(0, most)
    .map(card => card())

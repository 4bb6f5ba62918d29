import type {ProjectKind} from '@/lib/business/kind'
import {says, sentenceOf} from '@/lib/sentences/sentence'
import {towns} from '@/lib/sentences/towns'
import {telling, things} from '@/lib/sentences/trades'
import {type Lexicon, oneOf} from '@/lib/sentences/words'
import {namesOf} from '../../world/spelling'
import type {Offer} from './offers'

/** By these somebody wants something that others may have. */
const wishes = oneOf(
  'i want|i d like|i would like|i need|i am looking for|i m looking for|looking for|find|find me|buy|rent|book|order|where|is there|are there|who sells|who has|' +
    'je veux|je voudrais|je cherche|j ai besoin|besoin|trouver|trouve|acheter|louer|reserver|commander|ou|y a t il|qui vend|qui a|' +
    'اريد|ابحث عن|ابحث|احتاج|اشتري|شراء|اين|هل يوجد|هل هناك|من يبيع|بغيت|خاصني|كنقلب علي|كنقلب|نشري|نكري|نلقي|فين|واش كاين|كاين|شكون|' +
    'bghit|bghina|khassni|khasni|kan9leb 3la|kan9leb|nchri|nechri|nkri|nl9a|nlqa|fin|fayn|wach kayn|kayn|chkoun',
)
/** They tell nothing of what it is. Of tea speaks half of what is on sale here. */
const loose = oneOf(
  'a|an|the|some|any|i|me|my|we|you|it|this|that|to|of|in|at|on|near|near me|nearby|around here|here|there|can|could|do you have|have|is|are|who|what|which|please|thanks|hello|hi|and|or|not|too|very|good|nice|new|used|second hand|for sale|had|hadi|now|open|under|over|less than|dirham|dirhams|dh|mad|today|tonight|tomorrow|something|anything|somebody|someone|else|more|tea|' +
    'un|une|des|le|la|les|l|de|du|d|au|aux|a|en|dans|chez|moi|je|j|nous|vous|mon|ma|mes|qui|que|quel|quelle|est|il|y|pres d ici|pres de moi|pres|pas|tres|bon|bonne|neuf|ouvert|ouverte|moins de|occasion|d occasion|a vendre|bonjour|salut|merci|svp|s il vous plait|et|ce soir|demain|quelque chose|quelqu un|' +
    'في|من|علي|عن|ان|هل|هذا|هذه|لي|انا|قريب|قريب مني|قريبه|هنا|جيد|جديد|مستعمل|مستعمله|شيء|السلام عليكم|سلام|مرحبا|شكرا|عافاك|اليوم|الليله|غدا|درهم|اقل من|مفتوح|مفتوحه|شي|واحد|ديال|ليا|حدايا|مزيان|حاجه|شي حاجه|هاد|' +
    'chi|wa7d|wahd|f|dyal|liya|lia|hdaya|7daya|3afak|salam|mzyan|haja|7aja|m3a|o|w|b|' +
    'chno|chnou|achno|hna|mni|9rib|9rib mni|mst3mel|mst3mla|شنو|اشنو',
)
const selling = oneOf(
  'i sell|we sell|to sell|selling|sell my|vendre|mets en vente|mettre en vente|je vends|on vend|nous vendons|ابيع|نبيع|كنبيع|كنبيعو|nbi3|nbi3o|kanbi3|kanbi3o|knbi3',
)
/** Behind them stands whom or what it is for. */
const behind = oneOf('for|with|about|pour|avec|sur|ل|مع|l')
const cheap = oneOf(
  'cheap|cheapest|cheaper|cheaply|affordable|pas cher|pas chere|pas trop cher|moins cher|bon marche|رخيص|رخيصه|رخيص الثمن|rkhis|rkhisa|rkhiss|rkhissa',
)
/** Who begins with these names what they want. */
const articles = oneOf('a|an|some|un|une|des|شي|chi')
/** How a thing is: that is no reason to show another one. */
const looks = oneOf(
  'blue|red|green|white|black|yellow|big|large|small|bleu|bleue|rouge|vert|verte|blanc|blanche|noir|noire|jaune|grand|grande|petit|petite|' +
    'ازرق|زرقاء|احمر|حمراء|اخضر|خضراء|ابيض|بيضاء|اسود|سوداء|كبير|كبيره|صغير|صغيره|حمرا|زرقا|كحلا|7mer|7mra|zre9|zer9a|k7el|k7la|kbir|kbira|sghir|sghira',
)
/** Who learns something wants somebody who teaches it. */
const learning = oneOf(
  'learn|learning|lesson|lessons|class|classes|course|teaches|apprendre|cours|lecon|lecons|اتعلم|نتعلم|تعلم|درس|دروس|nt3elem|nt3lem|nt3ellem',
)
/** Anything can be one. */
const gifts = oneOf('gift|gifts|present|cadeau|cadeaux|هديه|هدايا|kado|hdiya')
/** What somebody wants to know, and doesn't look for. */
const knowledge = oneOf(
  'what do|what does|what can i|what can you|why|how|pourquoi|comment|que mangent|لماذا|كيف|علاش|كيفاش|3lach|kifach',
)

/** A word of what is wanted. Extra ones only tell which of them. */
export type Term = {
  /** The first of its words in the sentence. */
  at: number
  said: string
  names: Lexicon<true>
  trade?: string
  isExtra: boolean
}

const KINDS: Partial<Record<ProjectKind, Offer['kind']>> = {stay: 'stay', food: 'kitchen'}

/** Who sells it, or does it: the same in each language. */
export const tradeAt: typeof telling = (words, at) => telling(words, at) ?? things(words, at)

/** One of them, several, and its other names. */
function namesFor(what: string) {
  const others = what.split(' ').map(namesOf)
  const known = others.filter(names => names.length > 1).flat()
  return oneOf([what, `${what}s`, what.replace(/(?:ing|e?s)$/, ''), ...known].join('|'))
}

/** What a question asks for, in any of the languages here. */
export function askedIn(query: string) {
  const sentence = sentenceOf(query)
  const {text, words} = sentence
  const terms: Term[] = []
  let town: {name: string; said?: string} | undefined
  let only: Offer['kind'] | undefined
  let isExtra = false
  let isSelling = false
  for (let at = 0, next = 0; at < words.length; at = next) {
    isSelling ||= selling(words, at) !== undefined
    const passed = [wishes, loose, cheap, selling].map(one => one(words, at)?.next ?? 0)
    next = Math.max(at + 1, ...passed)
    if (words[at]!.isMark || words[at]!.number !== undefined || passed.some(Boolean)) continue
    const place = towns(words, at)
    const said = () => text.slice(words[at]!.from + (place?.pre.length ?? 0), words[next - 1]!.to)
    if (place) {
      next = place.next
      town ??= {name: place.value, said: said()}
    } else if (behind(words, at)) isExtra = terms.length > 0 || only !== undefined
    else {
      const {next: end = next, value: trade} = (!isExtra && tradeAt(words, at)) || {}
      const isAnyLesson = end === next && learning(words, at)
      next = end
      const kind = trade && KINDS[trade.kind]
      if (gifts(words, at)) only ??= 'product'
      else if (isAnyLesson) only ??= 'service'
      else only ??= kind
      // These words name the kind, and none of its things.
      if (gifts(words, at) || isAnyLesson || kind === 'stay') continue
      const isLook = looks(words, at) !== undefined
      const names = namesFor(said())
      terms.push({at, said: said(), names, trade: trade?.name, isExtra: isExtra || isLook})
    }
  }
  const isNamed = only !== undefined || terms.some(({trade}) => trade)
  const isWish = isNamed || says(sentence, wishes) || articles(words, 0) !== undefined
  const isKnowledge = says(sentence, knowledge)
  return {terms, only, town, isWish, isKnowledge, isSelling, isCheap: says(sentence, cheap)}
}

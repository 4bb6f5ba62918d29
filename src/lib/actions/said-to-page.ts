import {beginsWithPlace} from '@/lib/sentences/doors'
import {hearTime} from '@/lib/sentences/hear'
import {TAXIS} from '@/lib/sentences/journeys'
import {nameLeft} from '@/lib/sentences/left'
import {isQuestion} from '@/lib/sentences/questions'
import {type Sentence, says, sentenceOf} from '@/lib/sentences/sentence'
import {oneOf} from '@/lib/sentences/words'
import type {ActionSlots} from './action'
import {hearSlots} from './heard'

/** Who says this wants an answer, or tells of something. */
const talk = oneOf(
  [
    'know|talk|speak|tell|remind|explain|write|help|problem|complain|refund|refunded|lost|forgot|to cancel|to drive|drive with|my order|see you|good morning|good afternoon|good evening|wrong address|in touch|a look',
    'savoir|parler|dire|dis moi|dites moi|rappelle moi|rappelez moi|expliquer|explique|expliquez|ecrire|aide|aider|aidez|probleme|rembourser|rembourse|remboursee|remboursez|remboursement|perdu|oublie|annuler|conduire|ma commande|a bientot|mauvaise adresse',
    'نعرف|اعرف|ذكرني|فكرني|نهضر|نهدر|اتكلم|اتحدث|قل لي|قول ليا|اشرح|شرح ليا|نكتب|ساعدني|عاوني|مساعده|مشكل|مشكله|نسيت|ضاع|ضاعت|الغاء|نلغي|نسوق|طلبي|صباح الخير|مساء الخير',
    'n3ref|fekkerni|fekerni|nhder|goul liya|gol liya|chre7 liya|3awni|mochkil|nsit|nlghi|nsog|sba7 lkhir|msa lkhir',
  ].join('|'),
)
/** So does who begins with these. "Gare Agdal at 8, I pay by card" begins with the ride. */
const matters = oneOf(
  [
    'stop|pay|change|rent|money|receipt|invoice|courier|the courier|question',
    'arreter|arretez|payer|changer|louer|mon argent|recu|facture|livreur|le livreur|coursier|le coursier|question',
    'نوقف|اوقف|نخلص|ادفع|الدفع|نبدل|اغير|تغيير|نكري|فلوسي|فلوس|فاتوره|موصل|سوال',
    'nwe9ef|nw9ef|n7bes|nkhless|nkhles|nbeddel|nbedel|nbdel|nkri|nekri|flousi|flous|so2al|sou2al',
  ].join('|'),
)
/** Of a meal this is told, too. Who rides says it of the way: "it's urgent, to the hospital", "laissez-moi à la gare". */
const remarks = oneOf(
  [
    'hurry|it is|it s|see|leave it|leave them|add|remove|without',
    'depeche|depechez|c est|voir|laisse|laissez|laisser|ajouter|ajoute|ajoutez|enlever|enleve|sans',
    'نشوف|خليه|خليها|بلا|بدون|nchouf|khellih|khelliha|bla',
  ].join('|'),
)
const isFor = oneOf('it is for|it s for|c est pour')
const lateness = oneOf(
  'minutes late|hour late|hours late|minutes de retard|heure de retard|heures de retard',
)
/** What begins with these is arranged elsewhere. "Pizza at 8, call me at the door" begins with the order. */
const errands = oneOf(
  [
    'call|table|haircut|hair cut|appointment',
    'appeler|appelle|appelez|coupe de cheveux|rdv|rendez vous',
    'اتصل|اتصلوا|نعيط|عيط|عيطو|طاوله|طبله|موعد|رونديفو|قص الشعر|حلاقه',
    'n3eyet|3eyet|3eyto|tabla|maw3id|hsana',
  ].join('|'),
)
const leads = oneOf(
  [
    'please|can you|i want|i need|i d like|change of plan|change of plans|to|book|reserve|make|get|have|me|us|a|an|my',
    'svp|je veux|je voudrais|j ai|prendre|prends|reserver|reserve|reservez|moi|un|une',
    'اريد|بغيت|خاصني|عندي|حجز|احجز|نحجز|لي|ليا|شي|bghit|khassni|3ndi|n7jez|chi',
  ].join('|'),
)
function beginsWith({words}: Sentence, phrases: typeof leads) {
  let at = 0
  for (let lead = leads(words, at); lead; lead = leads(words, at)) at = lead.next
  return phrases(words, at) !== undefined
}
/** "Two burgers", but neither "one is missing" nor "an hour late". */
const some =
  /^(?:\d+|an?|one|two|three|four|five|six|une?|des|deux|trois|quatre|cinq)\s+(?!(?:is|are|est|sont|hours?)\b)/i
/** "It's for 8pm: two burgers" asks for them: what it says from the time on. "It's for 8pm, the order is wrong" doesn't. */
function fromWhen(said: string, now: Date) {
  const {text, words, taken} = hearTime(said, now).sentence
  const next = isFor(words, 0)?.next
  if (!next || !taken[next]) return undefined
  const what = words.find(({isMark}, at) => at > next && !isMark && !taken[at])
  return what && some.test(text.slice(what.from)) ? text.slice(words[next]!.from) : undefined
}
const rides = oneOf(`${TAXIS}|ride|course|trajet|رحله`)

/**
 * What is said on the page of a ride, or of meals, and asks for one: "gare agdal tomorrow at 8", "pizza, please". In
 * doubt it is for the assistant.
 */
export function saidToPage(
  page: 'ride' | 'eat',
  text: string,
  now = new Date(),
): ActionSlots | undefined {
  const sentence = sentenceOf(text)
  if (isQuestion(text) || says(sentence, talk) || beginsWith(sentence, matters)) return undefined
  const isRide = page === 'ride'
  const order = isRide ? undefined : fromWhen(text, now)
  if (order) return saidToPage(page, order, now)
  if (!isRide && (beginsWith(sentence, remarks) || says(sentence, lateness))) return undefined
  const saysRide = says(sentence, rides)
  if (!saysRide && beginsWith(sentence, errands)) return undefined
  const name = nameLeft(hearTime(text, now).sentence)
  const editing = isRide ? (beginsWithPlace(name) ? 'where' : null) : 'what'
  const {slots, asks} = hearSlots({key: page, editing, slots: {}}, text, now) ?? {
    slots: {},
    asks: [],
  }
  const {where, from, at, what} = slots
  // "To see the menu" is no dish.
  if (!isRide && what && /^to\s/i.test(what.value)) return undefined
  const isAsked = isRide
    ? (where ?? from ?? (at && (saysRide || !name)))
    : !saysRide && (at ?? (what && what.value !== text))
  if (!isAsked) return undefined
  const open = Object.fromEntries(asks.map(slot => [slot, undefined]))
  // Who only says from where they ride is asked where to.
  return {...(from && isRide && {where}), ...open, ...slots}
}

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
    'know|talk|speak|tell|remind|explain|write|help|problem|complain|refund|lost|forgot|to cancel|to drive|drive with|my order|see you|good morning|good afternoon|good evening',
    'savoir|parler|dire|dis moi|dites moi|rappelle moi|rappelez moi|expliquer|explique|expliquez|ecrire|aide|aider|aidez|probleme|rembourser|remboursement|perdu|oublie|annuler|conduire|ma commande|a bientot',
    'نعرف|اعرف|ذكرني|فكرني|نهضر|نهدر|اتكلم|اتحدث|قل لي|قول ليا|اشرح|شرح ليا|نكتب|ساعدني|عاوني|مساعده|مشكل|مشكله|نسيت|ضاع|ضاعت|الغاء|نلغي|نسوق|طلبي|صباح الخير|مساء الخير',
    'n3ref|fekkerni|fekerni|nhder|goul liya|gol liya|chre7 liya|3awni|mochkil|nsit|nlghi|nsog|sba7 lkhir|msa lkhir',
  ].join('|'),
)
/** What begins with these is arranged elsewhere. "Pizza at 8, call me at the door" begins with the order. */
const errands = oneOf(
  [
    'call me|call us|table|haircut|hair cut|appointment',
    'appelle moi|appelez moi|coupe de cheveux|rdv|rendez vous',
    'اتصل بي|اتصلوا بي|عيط ليا|عيطو ليا|طاوله|طبله|موعد|رونديفو|قص الشعر|حلاقه',
    '3eyet liya|3eyto liya|tabla|maw3id|hsana',
  ].join('|'),
)
const leads = oneOf(
  [
    'please|can you|i want|i need|i d like|to|book|reserve|make|get|me|us|a|an|my',
    'svp|je veux|je voudrais|j ai|prendre|prends|reserver|reserve|reservez|moi|un|une',
    'اريد|بغيت|خاصني|عندي|حجز|احجز|نحجز|لي|ليا|شي|bghit|khassni|3ndi|n7jez|chi',
  ].join('|'),
)
function isErrand({words}: Sentence) {
  let at = 0
  for (let lead = leads(words, at); lead; lead = leads(words, at)) at = lead.next
  return errands(words, at) !== undefined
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
  if (isQuestion(text) || says(sentence, talk)) return undefined
  const isRide = page === 'ride'
  const saysRide = says(sentence, rides)
  if (!saysRide && isErrand(sentence)) return undefined
  const name = nameLeft(hearTime(text, now).sentence)
  const editing = isRide ? (beginsWithPlace(name) ? 'where' : null) : 'what'
  const {slots, asks} = hearSlots({key: page, editing, slots: {}}, text, now) ?? {
    slots: {},
    asks: [],
  }
  const {where, from, at, what} = slots
  const isAsked = isRide
    ? (where ?? from ?? (at && (saysRide || !name)))
    : !saysRide && (at ?? (what && what.value !== text))
  if (!isAsked) return undefined
  const open = Object.fromEntries(asks.map(slot => [slot, undefined]))
  // Who only says from where they ride is asked where to.
  return {...(from && isRide && {where}), ...open, ...slots}
}

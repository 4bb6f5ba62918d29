import {beginsWithPlace} from '@/lib/sentences/doors'
import {withoutTo} from '@/lib/sentences/sentence'
import {normalizeArabic} from './arabic'

const says = (text: string, patterns: RegExp[]) => {
  const words = normalizeArabic(text.trim().toLowerCase())
  return patterns.some(pattern => pattern.test(words))
}

/** "With you", "chez vous", "معاكم". Who works with a driver isn't one. */
const WITH_YOU = '(?:(?!(?:مع|m3a)\\s)[^\\s,.?]+\\s+){0,2}'

/** In English, behind "work" or "sign up". */
const workAsEnglish = (jobs: string) =>
  new RegExp(`\\b(?:work|sign up|register)\\s+${WITH_YOU}as\\s+(?:an?\\s+)?(?:${jobs})\\b`)

/** In French. Who only wants a driver to come doesn't want to be one. */
const workAs = (jobs: string) => {
  const toBe = "(?:je veux|je voudrais|j['’]aimerais) [êe]tre"
  const as = `(?:travailler|m['’]inscrire)\\s+${WITH_YOU}(?:comme|en tant que)|(?:travail|emploi) de`
  return new RegExp(`\\b(?:devenir|${toBe}|${as})\\s+(?:une?\\s+)?(?:${jobs})\\b`)
}

/** In Arabic as it is written in a hurry, and in Moroccan in both scripts. */
const workAsArabic = (jobs: string) => {
  const toBe =
    'اريد ان (?:اصبح|اكون)|(?:بغيت|نبغي) (?:نكون|نولي)|(?:bghit|nbghi) (?:nkoun|nwelli|nwli)'
  const toWork =
    'اريد (?:ان اعمل|العمل)|(?:بغيت|نبغي) (?:نخدم|نتسجل)|(?:bghit|nbghi) (?:nkhdem|nkhdm|nekhdem|ntsjel)'
  return new RegExp(`(?:(?:${toBe})\\s+|(?:${toWork})\\s+${WITH_YOU})ك?(?:${jobs})`)
}

/** What is brought, before one says with what: "deliver food with my scooter". */
const SOMETHING = '(?:[^\\s,.?]+\\s+){0,3}'
/** Who delivers with a scooter, a bike or a car of their own. */
const WITH_MY_OWN = [
  `\\bi\\b(?:['’\\s]+\\w+){0,4}\\s+deliver\\s+${SOMETHING}(?:with|on|by|using)\\s+my\\s+(?:own\\s+)?(?:scooter|moped|bike|bicycle|motorbike|motorcycle|car|van)\\b`,
  `\\bj(?:e|['’]\\S+)\\s+(?:\\S+\\s+){0,3}livrer?\\s+${SOMETHING}(?:avec|sur|en)\\s+(?:mon|ma)\\s+(?:propre\\s+)?(?:scooter|v[ée]lo|moto|mobylette|voiture|triporteur)`,
  `(?:نوصل|اوصل|توصيل)\\s+${SOMETHING}ب(?:دراجتي|سيارتي|(?:ال)?(?:موطور|موتور|سكوتر|بيكاله|دراجه|طوموبيل|سياره)\\s+ديالي)`,
  `(?:nwsel|nwssel|nousel|nliver|nlivri)\\s+${SOMETHING}b\\s?l?\\s?(?:motor|moto|scooter|pikala|velo|tomobil|tonobil)\\s+(?:dyali|diali)`,
].map(pattern => new RegExp(pattern))

/** In Moroccan to bring and to arrive are one word: "نوصل للدار" brings nothing. */
function isArriving(text: string) {
  const goal = /(?:نوصل|اوصل|nwsel|nwssel|nousel)\s+(?:l\s+|(?=ل))(.+)/i.exec(normalizeArabic(text))
  return goal !== null && beginsWithPlace(withoutTo(goal[1]!.replace(/^ل\s+/, '')))
}

/** Whoever speaks of these sells, and brings what is theirs. */
const OWN_TRADE =
  /\b(?:my|our)\s+(?:own\s+)?(?:orders?|customers?|clients?|buyers?|products?|goods)\b|\b(?:mes|nos)\s+(?:commandes|clients|clientes|produits)\b|طلباتي|زبايني|زبنايي|منتجاتي|(?:طلبيات|زبناء|كليان|سلعه)\s+ديالي|(?:clients?|commandes?|sel3a)\s+(?:dyali|diali)/

/** "Will there be a driver at five?" asks for no work. */
const TO_BE =
  "\\b(?:become|(?:i (?:want to|wanna|would like to)|i['’]d like to|(?:can|could|may) i|how (?:do|can|could) i) be)"

/** Somebody wants to drive for the service. */
export const isDriverAsk = (text: string) =>
  says(text, [
    new RegExp(`${TO_BE}\\s+(a\\s+)?(driver|courier)\\b`),
    /\bi\s+(want|wanna|would like)\s+to\s+(be|become)\s+(an?\s+([\w-]+\s+){0,2})?(driver|courier)\b/,
    // Who drives to Merzouga travels, and who drives to earn money works.
    /\bi\s+(want|wanna|would like)\s+to\s+drive\b(?!\s+to\s+(?!earn\b|make\b)).*\b(driver|courier|drive)\b/,
    workAsEnglish('driver|courier'),
    workAs('chauffeur|chauffeuse|livreur|livreuse'),
    workAsArabic('سايق|شيفور|chauffeur|chifour|chifor'),
  ])

/** "By bike" and "on weekends", but no "by post" and "on time". */
const HOW =
  /as\s+an?|(?:by|with|using)\s+(?:[\w-]+\s+)?(?:e-?bike|bike|bicycle|scooter|moped|moto|motorbike|motorcycle|car|van|truck|foot)|(?:on|in)(?!\s+(?:\d|(?:time|person|advance|request|a\s+hurry|(?:an?|two|three|four)\s+(?:hour|day|week)s?)\b))/
/** "I want to deliver", and no "I want to deliver for free". */
const TO_DELIVER = new RegExp(
  `\\bi\\s+(?:want|wanna|would like)\\s+to\\s+deliver(?:\\s*(?:[.,;!?]|$)|\\s+(?:food|meals?|orders?|parcels?|packages?|groceries|and|here|${HOW.source}|(?:for|with)\\s+(?:you|mirvak))\\b)`,
)
/** "I want to deliver a parcel to my mother": somebody else shall do that. */
const ERRAND = /\bdeliver\b.*\b(?:to|for)\s+(?:my|his|her|our)\b|\bdeliver\b.*\bfrom\b.*\bto\b/i

/** "I deliver with my van". Who sells says it of the own orders. */
const isDelivering = (text: string) =>
  (says(text, WITH_MY_OWN) && !isArriving(text) && !says(text, [OWN_TRADE])) ||
  (says(text, [TO_DELIVER]) && !says(text, [OWN_TRADE, ERRAND]))

/** Somebody wants to bring food or parcels. */
export const isCourierAsk = (text: string, isSeller = false) =>
  (!isSeller && isDelivering(text)) ||
  says(text, [
    new RegExp(`${TO_BE}\\s+(a\\s+(\\w+\\s+)?)?(courier|delivery (driver|rider|guy))\\b`),
    workAsEnglish('(?:\\w+\\s+)?(?:courier|delivery (?:driver|rider|guy))'),
    workAs('livreur|livreuse'),
    workAsArabic('موصل|ليفرور|سايق توصيل|livreur|livror'),
  ])

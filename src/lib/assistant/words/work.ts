import {normalizeArabic} from './arabic'

const says = (text: string, patterns: RegExp[]) => {
  const words = normalizeArabic(text.trim().toLowerCase())
  return patterns.some(pattern => pattern.test(words))
}

/** In French. Who only wants a driver to come doesn't want to be one. */
const workAs = (jobs: string) => {
  const toBe = "(?:je veux|je voudrais|j['’]aimerais) [êe]tre"
  const as = "(?:travailler|m['’]inscrire) (?:comme|en tant que)|(?:travail|emploi) de"
  return new RegExp(`\\b(?:devenir|${toBe}|${as})\\s+(?:une?\\s+)?(?:${jobs})\\b`)
}

/** In Arabic, as it is written in a hurry. */
const workAsArabic = (jobs: string) =>
  new RegExp(`(?:اريد ان (?:اصبح|اكون|اعمل)|(?:بغيت|نبغي) (?:نخدم|نكون|نولي)) ك?(?:${jobs})`)

/** Somebody wants to drive for the service. */
export const isDriverAsk = (text: string) =>
  says(text, [
    /\b(be|become|work as|sign up as|register as)\s+(a\s+)?(driver|courier)\b/,
    /\bi\s+(want|wanna|would like)\s+to\s+(be|become)\s+(an?\s+([\w-]+\s+){0,2})?(driver|courier)\b/,
    /\bi\s+(want|wanna|would like)\s+to\s+drive\b.*\b(driver|courier|drive)\b/,
    workAs('chauffeur|chauffeuse|livreur|livreuse'),
    workAsArabic('سايق'),
  ])

/** Somebody wants to bring food or parcels. */
export const isCourierAsk = (text: string) =>
  says(text, [
    /\b(be|become|work as|sign up as|register as)\s+(a\s+(\w+\s+)?)?(courier|delivery (driver|rider|guy))\b/,
    /\bi\s+(want|wanna|would like)\s+to\s+(deliver|be a courier|become a courier)\b/,
    workAs('livreur|livreuse'),
    workAsArabic('موصل|ليفرور|سايق توصيل'),
  ])

const says = (text: string, patterns: RegExp[], phrases: string[]) => {
  const words = text.trim().toLowerCase()
  return (
    words !== '' &&
    (patterns.some(pattern => pattern.test(words)) ||
      phrases.some(phrase => words.includes(phrase)))
  )
}

/** In French. Who only wants a driver to come doesn't want to be one. */
const workAs = (jobs: string) => {
  const toBe = "(?:je veux|je voudrais|j['’]aimerais) [êe]tre"
  const as = "(?:travailler|m['’]inscrire) (?:comme|en tant que)|(?:travail|emploi) de"
  return new RegExp(`\\b(?:devenir|${toBe}|${as})\\s+(?:une?\\s+)?(?:${jobs})\\b`)
}

/** Somebody wants to drive for the service. */
export const isDriverAsk = (text: string) =>
  says(
    text,
    [
      /\b(be|become|work as|sign up as|register as)\s+(a\s+)?(driver|courier)\b/,
      /\bi\s+(want|wanna|would like)\s+to\s+(be|become)\s+(an?\s+([\w-]+\s+){0,2})?(driver|courier)\b/,
      /\bi\s+(want|wanna|would like)\s+to\s+drive\b.*\b(driver|courier|drive)\b/,
      workAs('chauffeur|chauffeuse|livreur|livreuse'),
    ],
    ['أريد أن أصبح سائق', 'بغيت نخدم سائق', 'نبغي نكون سائق'],
  )

/** Somebody wants to bring food or parcels. */
export const isCourierAsk = (text: string) =>
  says(
    text,
    [
      /\b(be|become|work as|sign up as|register as)\s+(a\s+(\w+\s+)?)?(courier|delivery (driver|rider|guy))\b/,
      /\bi\s+(want|wanna|would like)\s+to\s+(deliver|be a courier|become a courier)\b/,
      workAs('livreur|livreuse'),
    ],
    ['أريد أن أصبح موصل', 'بغيت نخدم ليفرور'],
  )

/** Whole words, in scripts that `\b` does not know, too. */
const whole = (words: string) => `(?<![\\p{L}\\p{N}])(?:${words})(?![\\p{L}\\p{N}])`
const any = (words: readonly string[]) => new RegExp(whole(words.join('|')), 'u')
const later = (before: string, after: string) =>
  new RegExp(`${whole(before)}[^.!?؟]*?${whole(after)}`, 'u')

/** Somewhere to spend the night, in three languages. */
const STAYS = any([
  'place to (?:stay|sleep)|somewhere to (?:stay|sleep)|sleep in',
  "guest ?houses?|hotels?|hostels?|riads?|auberges?|hébergements?|maisons? d[’']hôtes?",
  'où (?:dormir|loger)|dormir à|loger à',
  'فندق|فنادق|نزل|مكان للمبيت|مكان أنام فيه|أبيت في',
])
const BED = any([
  'beds? (?:in|near|for tonight|tonight)',
  'lits? (?:à(?! (?:vendre|acheter|deux|une|étages?|eau|baldaquin|barreaux|tiroirs?))|ce soir)',
  'سرير(?:ا|ًا|اً)? (?:في|الليلة)',
])
/** Others want to have one for good. */
const TRADE = any([
  'sell|selling|buy|buying|for sale|vends?|vendre|acheter|achète',
  'أبيع|بيع|للبيع|شراء|أشتري',
])
const WANTS_A_STAY = later('need|want|looking for|find me|find|book', 'stay')
const STAY_THERE = new RegExp(`${whole('stay')}\\s+${whole('in|at|near')}`, 'u')
const CHERCHE = later('cherche|voudrais|veux', 'dormir|loger')
const DARIJA = ['بغيت بلاصة', 'فين نبات']

/** Somebody looks for a place to spend the night. */
export function isStayAsk(input: string): boolean {
  const words = input.trim().toLowerCase()
  if (!words) return false
  return (
    [STAYS, WANTS_A_STAY, STAY_THERE, CHERCHE].some(pattern => pattern.test(words)) ||
    (BED.test(words) && !TRADE.test(words)) ||
    DARIJA.some(phrase => words.includes(phrase))
  )
}

/** What can stand after a place: when, for how long, for whom, and the end. */
const AFTER = [
  'for|from|on|tonight|tomorrow|today|next|this|with|until|please',
  "pour|du|dès|ce soir|cette|demain|aujourd[’']hui|avec|jusqu[’']au|svp",
  'لمدة|من|الليلة|غدا|غدًا|اليوم|مع|حتى',
].join('|')
const PLACE = new RegExp(
  `${whole("in|at|near|à|au|aux|en|près de|près d[’']|في|قرب|بالقرب من|ف")}\\s*` +
    `([\\p{L}][\\p{L}\\p{M}'’ -]*?)(?=\\s+(?:${AFTER})(?![\\p{L}\\p{N}])|\\s+\\d|[.,!?؟،;:]|$)`,
  'iu',
)

/** What stands where a place does, and is none. */
const NO_PLACE =
  /^(?:(?:the|a|an|my|this|that|la|le|les|un|une|mon|ma)\s|here$|town$|ici$|ville$|هنا$)/iu

/** Where somebody wants to spend the night, if they say so. */
export function stayPlace(input: string): string | null {
  const place = PLACE.exec(input.trim())?.[1]?.trim()
  return place && !NO_PLACE.test(place) ? place : null
}

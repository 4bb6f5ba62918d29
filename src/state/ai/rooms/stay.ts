import {BEGIN, END} from '@/lib/assistant/words/counts'
import {RIAD_AR, SELL_AR} from '@/lib/projects/sentence/kind'

/** Whole words, in scripts that `\b` does not know, too. */
const whole = (words: string) => `${BEGIN}(?:${words})${END}`
const any = (words: readonly string[]) => new RegExp(whole(words.join('|')), 'u')
const later = (before: string, after: string) =>
  new RegExp(`${whole(before)}[^.!?؟]*?${whole(after)}`, 'u')

const HOUSES = [
  "guest ?houses?|h[oô]tels?(?! de ville)|hostels?|riads?|auberges?|maisons? d[’']hôtes?",
  `فندقا?|(?:ال)?فنادق|[أا]و[تط]يل|نزل|دار ضيافة|${RIAD_AR}`,
].join('|')
/** English says first what a room is for: a "meeting room" or a "dog bed" is none for the night. */
const BEFORE_A_ROOM =
  'an?|the|my|our|any|some|one|two|\\d+|me|for|need|want|find|book|cheap(?:est)?|best|nice|free'
const ROOMS = [
  `(?<=^|${whole(BEFORE_A_ROOM)} )(?:double |single )?(?:bed|room)s?`,
  'lits?|chambres?(?: double| simple)?|سرير(?:ا|ًا|اً)?|غرفة',
].join('|')
/** Somewhere to spend the night, in three languages. */
const STAYS = any([
  HOUSES,
  'place to (?:stay|sleep)|somewhere to (?:stay|sleep)|sleep in',
  'où (?:dormir|loger)|dormir à|loger à|hébergements?',
  'مكان للمبيت|مكان أنام فيه|أبيت في',
])
/** "Un lit à étages", "une chambre à air" */
const NO_TOWN = 'vendre|acheter|louer|deux|une|étages?|eau|baldaquin|barreaux|tiroirs?|coucher|air'
/** Where, when, and for how many. */
const NEEDED = [
  `in(?! my)|near|à(?! (?:${NO_TOWN})${END})|في`,
  '(?:for |pour )?(?:tonight|the night|ce soir|la nuit)|الليلة|لليلة',
  '(?:for|pour) (?:one|two|une|deux|\\d+)|لشخصين',
].join('|')
const BED = new RegExp(`${whole(ROOMS)} ${whole(NEEDED)}`, 'u')
/** Others want to have one for good. */
const TRADE = any([
  'sell|selling|buy|buying|for sale|vends?|vendre|acheter|achète',
  `${SELL_AR}|بيع|للبيع|شراء|[أا]شتري|نشري`,
])
/** They have beds for others. */
const HOSTS = any([
  'rent(?:ing)? out|for rent|offer|louer?|en location|propose',
  '[أان]ؤجر|ك?نكري|للكراء|لل[إا]يجار',
  `(?:i|we) (?:have|run|own) an? (?:\\S+ )?(?:${HOUSES}|${ROOMS})`,
  `(?:j[’']ai|je tiens|nous avons) une? (?:\\S+ )?(?:${HOUSES}|${ROOMS})`,
  `(?:عندي|عندنا|لدي|لدينا|أملك) (?:${HOUSES}|${ROOMS})`,
])
/** Something is to go there, or to come from there. */
const RIDE = later('taxis?|cabs?|rides?|deliver|livre[rz]|تاكسي|طاكسي', HOUSES)
/** "A night at the hotel" is still to be had. */
const TO_BOOK = [
  'book|reserve|find me|(?:nights?|rooms?) (?:at|in)|r[ée]serve[rz]?|trouve[rz]?(?:-moi)?',
  '(?:nuits?|chambres?|dormir|loger)(?: à| dans)?',
].join('|')
/** They have a bed already, and speak of where it is. */
const THEIRS = any([
  `(?:my|our|mon|ma|notre) (?:${HOUSES}|${ROOMS})`,
  // "The hotels" are those that can be had.
  `(?<!${whole(TO_BOOK)} )(?:the|au|du|la) (?:${HOUSES}|${ROOMS})(?<!s)`,
  `(?<!${whole(TO_BOOK)} )l[’'](?:h[oô]tel|auberge)(?! le )`,
])
const WANTS_A_STAY = later('need|want|looking for|find me|find|book', 'stay')
const STAY_THERE = new RegExp(`${whole('stay')}\\s+${whole('in|at|near')}`, 'u')
const CHERCHE = later('cherche|voudrais|veux', 'dormir|loger')
const DARIJA = ['بغيت بلاصة', 'فين نبات']

/** Somebody looks for a place to spend the night. */
export function isStayAsk(input: string): boolean {
  const words = input.trim().toLowerCase()
  const says = (pattern: RegExp) => pattern.test(words)
  const others = words.replace(THEIRS, '')
  if (NAMED.test(others) && !stayPlace(input)) return false
  return (
    [WANTS_A_STAY, STAY_THERE, CHERCHE].some(says) ||
    ([STAYS, BED].some(pattern => pattern.test(others)) && ![TRADE, HOSTS, RIDE].some(says)) ||
    DARIJA.some(phrase => words.includes(phrase))
  )
}

/** What says when. */
const WHEN = [
  'tonight|tomorrow|today|next|this',
  "ce|cet|cette|demain|après-demain|aujourd[’']hui|week-?end|semaine|nuit|partir",
  'الليلة|ليلة|ليلتين|غدا|غدًا|اليوم|يوم|هذا|هذه|نهاية|عطلة|الأسبوع|بعد',
  'monday|tuesday|wednesday|thursday|friday|saturday|sunday',
  'lundi|mardi|mercredi|jeudi|vendredi|samedi|dimanche',
  'نهار|ال[إا][ثت]نين|ال[ثت]لا(?:[ثت]اء?|ت)|ال[أا]ربعاء?|الخميس|الجمعة|السبت|ال[أا]حد',
  'january|february|march|april|may|june|july|august|september|october|november|december',
  'janvier|février|mars|avril|mai|juin|juillet|août|septembre|octobre|novembre|décembre',
].join('|')
const HOW_LONG = '\\S+ (?:nights?|days?|weeks?|nuits?|jours?|semaines?|ليالي?|أيام)'
/** Arabic writes "with the" like "in the", as one word with what follows. */
const WITH_THE = 'ال(?:فطور|[إا]فطار|مسبح|واي|جاكوزي|حمام|سعر|ثمن|مجان|عائلة)'
/** What can stand after a place: that, for whom, and what else is wished for. */
const AFTER = [
  ...[WHEN, HOW_LONG],
  'for|from|on|with|until|before|near|nearby|close|by|here|and|or|that|which|is|if possible',
  'now|right now|asap|available|please|thanks?|cheap|under|around|max',
  "pour|du|dès|avec|jusqu[’']au|avant|près|proches?|au|dans|face|ici|et|ou|qui|si possible",
  "maintenant|disponibles?|libres?|s[’']il|svp|stp|merci|bon marché|pas (?:trop )?cher|(?:à )?moins",
  // By themselves they can belong to a name: "Barrow in Furness", "Fontaine le Comte".
  `(?:in|at|over|en|à|les?|la) (?:the )?(?:\\d+(?:er)?|${WHEN}|${HOW_LONG})`,
  'فيها?|على|هنا|[أا]و|لو|عافاك|شكرا|(?:قريب|رخيص|نظيف|جيد)[ةا]?',
  `لمدة|من|مع|حتى|في|(?:بال)?قرب|لليلة|لليلتين|لشخص|لشخصين|ل\\S+ أشخاص|بثمن|بسعر|ب${WITH_THE}`,
].join('|')
/** It is only looked at: in "near the beach in Agadir" the second place is the town. */
const NAME =
  `(?=(?!(?:${WHEN}|${HOW_LONG})${END})(\\p{L}[\\p{L}\\p{M}'’ -]*?)` +
  `(?:\\s+(?:${AFTER})${END}|\\s+\\p{N}|[.,!?؟،;:]|$))`
const AT = [
  'in|at|near|close to|à|au|aux|en|(?:près|proche) de',
  'في|قرب|(?:بالقرب|قريب[ةا]?) من|ف',
].join('|')
const PLACES = new RegExp(`${BEGIN}(?:(?:${AT})\\s+|(?:près|proche) d[’'])${NAME}`, 'giu')
const IN_ONE_WORD = new RegExp(`${BEGIN}[بف](?=ال)${NAME}`, 'gu')

/** What stands where a place does, and is none. A town can have a capital article: "La Ciotat". */
const NO_PLACE = new RegExp(
  `^(?:${[
    '(?:the|a|an|my|this|that|la|le|les|un|une|mon|ma)\\s|(?:town|ville)$',
    `(?:l[’'])?(?:${HOUSES})${END}`,
    `(?:here|me|us|ici|moi|nous|côté|proximité|bord|centre|cœur|هنا|مني|منا)${END}`,
    `(?:${WITH_THE}|ال(?:مدينة(?! المنورة)|بحر|شاط[ئي]|جبل|قرب|ليل|نهار|غد|ويكند|له))${END}`,
  ].join('|')})`,
  'u',
)

/** "Le meilleur hôtel de Fès". In small letters it can be anything: "un hôtel de charme". */
const OF = new RegExp(`${BEGIN}(?:(?:de|of|sur)\\s+|d[’'])(?=\\p{Lu})${NAME}`, 'gu')
/** "Hotel Marrakech", "riad Lina": a town or a name, which only the assistant can tell apart. */
const NAMED = new RegExp(
  `${whole(HOUSES)}\\s+(?!(?:${AFTER}|rooms?|in|at|à|aux?|en|les?|la|de|of|sur|بال\\S+)${END})\\p{L}`,
  'u',
)

/** Where somebody wants to spend the night, if they say so. */
export function stayPlace(input: string): string | null {
  const places = [PLACES, IN_ONE_WORD, OF]
    .flatMap(pattern => [...input.trim().matchAll(pattern)])
    .map(([, name]) => name)
  return places.find(name => !NO_PLACE.test(name)) ?? null
}

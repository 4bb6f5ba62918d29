import {BEGIN, COUNT, END, tidy} from '@/lib/assistant/words/counts'
import {parseAction} from '@/lib/assistant/words/parse-action'
import {RIAD_AR} from '@/lib/business/sentence/kind'

/** Whole words, in scripts that `\b` does not know, too. */
const whole = (...words: string[]) => `${BEGIN}(?:${words.join('|')})${END}`
const any = (...words: string[]) => new RegExp(whole(...words), 'u')

/** Where people sleep, in the spelling of each and in that of `tidy`. */
const HOUSES = [
  'guest ?houses?|h[oô]tels?(?! de ville)|hostels?|riads?|accommodations?|auberges?|hébergements?',
  `(?:maison|chambre)s? d[’']hôtes?|فندقا?|(?:ال)?فنادق|[أا]و[تط]يل|نزل(?! ال)|دار ضياف[ةه]|${RIAD_AR}`,
].join('|')
const ROOMS = 'beds?|rooms?|lits?|chambres?|سرير(?:ا|ًا|اً)?|غرف[ةه]?|غرفتين'

/** Who says this looks for what comes next. */
const LOOKS = whole(
  'need|want|like|looking for|find|book|reserve|get|show(?: me the)?|recommend|suggest',
  'do you (?:have|know)|(?:is|are) there|any|which|all the|best|cheapest|nearest|cheap|please',
  '(?:re)?cherch(?:e[rsz]?|ons|ent)|trouve[rsz]?|r[ée]serve[rsz]?|veu[xt]|voudr\\p{L}+|aimer\\p{L}+',
  "besoin|faut|y[ ']a|avez-vous|connais(?:sez)?|conseille[rsz]?|recommande[rsz]?|quel(?:le)?s?|meilleure?s?",
  '[انت]ريد|اود|[ان]حتاج|[ان]بحث|[ان]?حجز|[يت]وجد|هناك|عندكم|ارني|افضل|ارخص|اقرب|احسن',
  'بغي(?:ت|نا)|خاصن[اي]|ك?نقلب|قلب|نلقي|كاين|شي|عافاك|من فضلك|بالله عليك',
)
/** At most a greeting stands before it. */
const BEGINS = '^(?:\\S+[,،!] )?'
const A = 'an?|some|une?|des|les'
/** Then it is about something else: "a job in a hotel", "to open a hotel", "a cook for my riad". */
const ELSE = whole(
  'to|in|at|from|of|near|with|for|and|the|this|that|my|our|your',
  'à|au|aux|dans|chez|de|pour|avec|près|et|le|la|ce|cet|cette|mon|ma|notre|votre',
  'في|من|مع|قرب',
)
const ASKS_A_HOUSE = new RegExp(
  `(?:${LOOKS}|${BEGINS}${whole(A)})\\S* (?:(?!${ELSE})[^\\s,.!?؟،]+ ){0,3}(?:d')?${whole(HOUSES)}`,
  'u',
)
const BEGINS_WITH_A_HOUSE = new RegExp(`${BEGINS}${whole(HOUSES)}`, 'u')

/** Much else is a room or a bed, too: "a meeting room", "a dog bed", "a bed for my daughter". */
const WHICH = whole(
  `${A}|me|us|any|another|one|two|three|\\d+|\\S+est`,
  'cheap|clean|quiet|nice|good|double|single|family|private',
  "d'une|deux|trois|petite|belle|bonne|الي|لي|عن|علي|شي",
)
const FOR_ELSE = '(?:for|pour) (?:my|an?|ma|mon|une?) (?!night|week|nuit|semaine)'
const ASKS_A_ROOM = new RegExp(
  `(?:${LOOKS}\\S* |${BEGINS})(?:${WHICH} )*${whole(ROOMS)}(?! ${FOR_ELSE})`,
  'u',
)

const SLEEPS = any(
  '(?:place|somewhere|where)(?: \\S+)? (?:to|(?:can|should) (?:i|we)) (?:stay|sleep)|spend the night',
  // Much else stays, too: a shop stays open.
  '(?:to|can (?:i|we)) stay (?:in|at|near)(?! (?:touch|shape|home))',
  `(?:to|can (?:i|we)) stay (?:for )?(?:a|a few|${COUNT}) nights?`,
  '(?:need|want|looking for|find|book)(?: me| us)? an? (?:\\S+ )?stay',
  "(?:où|endroit pour) (?:dormir|loger)|(?:dormir|loger) à|loger (?:au|près)|passer \\S+ nuits?|nuit à l'h[oô]tel",
  "l'h[oô]tel le (?:moins|plus)",
  'ل?لمبيت|المبيت|مكان انام فيه|ابيت في|اين انام',
  // By itself it is a plant.
  '(?:بغي(?:ت|نا)|فين|بلاصه) نباتو?',
)
/** It is to be sold, let or opened, or to buy something; or they have booked it already. */
const NOT_SOUGHT = any(
  'sell|selling|buy|buying|sale|rent',
  "(?:i|we)(?: have|'ve)?(?: already)? (?:booked|reserved)",
  'vend(?:s|re|ons)|achet\\p{L}+|lou(?:e|er|ons)|ouvrir',
  '(?:ai|avons|on a)(?:-je|-nous)?(?: déjà)? r[ée]servée?s?',
  '\\p{L}*بيع|شراء|[انت]شتري|للكراء|ا?فتح|حجز(?:ت|نا)\\p{L}*',
)

/**
 * Somebody looks for a place to spend the night. The words can't tell for every sentence, and needn't: what is
 * missed here the assistant answers, while who is shown beds and wants something else has to type it again.
 * A sentence that goes the wrong way goes into the table of the test first. Then the words change until all
 * of the table holds. Where that takes a rule for one rare sentence, it is left to the assistant.
 */
export function isStayAsk(input: string): boolean {
  const words = tidy(input.trim())
  const says = (pattern: RegExp) => pattern.test(words)
  if (says(NOT_SOUGHT)) return false
  if (says(SLEEPS)) return true
  const place = stayPlace(input)
  const isNamed = NAMED.test(input.toLowerCase())
  if (says(ASKS_A_HOUSE) || says(BEGINS_WITH_A_HOUSE)) return place !== null || !isNamed
  if (!says(ASKS_A_ROOM) || isNamed) return false
  return place !== null || parseAction('stay', input) !== null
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
/** What can stand after a place: that, for whom, what else is wished for, and how a sentence goes on. */
const AFTER = [
  ...[WHEN, HOW_LONG],
  'for|from|on|with|until|before|near|nearby|close|by|here|and|or|that|which|is|are|have',
  'but|if|so|not|where|my|our|we|i|as \\S+ as',
  'now|right now|asap|available|please|thanks?|cheap|under|around|max',
  "pour|du|dès|avec|jusqu[’']au|avant|près|proches?|au|dans|face|ici|et|ou|qui|ont",
  'mais|si possible|pas|car|où|mon|notre|je|nous',
  "maintenant|disponibles?|libres?|s[’']il|svp|stp|merci|bon marché|(?:à )?moins",
  // By themselves they can belong to a name: "Barrow in Furness", "Fontaine le Comte".
  `(?:in|at|over|en|à|les?|la) (?:the )?(?:\\d+(?:er)?|${WHEN}|${HOW_LONG})`,
  'فيها?|على|هنا|[أا]و|لو|عافاك|شكرا|(?:قريب|رخيص|نظيف|جيد|فاخر)[ةا]?',
  `لمدة|من|مع|حتى|في|(?:بال)?قرب|لليلة|لليلتين|لشخص|لشخصين|ل\\S+ أشخاص|بثمن|بسعر|ب${WITH_THE}`,
].join('|')
/** It is only looked at: in "near the beach in Agadir" the second place is the town. */
const NAME =
  `(?=(?!(?:${WHEN}|${HOW_LONG})${END})(\\p{L}[\\p{L}\\p{M}'’ -]*?)` +
  `(?:\\s+(?:${AFTER})${END}|\\s+\\p{N}|\\s*[.,!?؟،;:]|$))`
const AT = [
  'in|at|near|close to|à|au|aux|en|(?:près|proche) de',
  // In a hurry: "un hotel pas cher a Rabat".
  `(?<=${whole(`${HOUSES}|${ROOMS}|cher`)} )a`,
  'في|قرب|(?:بالقرب|قريب[ةا]?) من|ف',
].join('|')
const PLACES = new RegExp(`${BEGIN}(?:(?:${AT})\\s+|(?:près|proche) d[’'])${NAME}`, 'giu')
const IN_ONE_WORD = new RegExp(`${BEGIN}[بف](?=ال)${NAME}`, 'gu')
/** Moroccans write "in" onto each town: "أوطيل فطنجة". */
const ONTO_A_TOWN = new RegExp(
  `(?<=(?:[أا]و[تط]يل|رياض|نباتو?)(?: \\p{L}+)? )ف(?!ي|اخر)(?=\\p{L}{3})${NAME}`,
  'gu',
)

/**
 * What stands where a place does, and is none: "un lit à deux places". A town can have a capital article:
 * "La Ciotat".
 */
const NO_PLACE = new RegExp(
  `^(?:${[
    '(?:the|a|an|my|this|that|la|le|les|un|une|mon|ma)\\s|(?:town|ville)$',
    `(?:l[’'])?(?:${HOUSES})${END}`,
    `(?:deux|coucher|air)${END}`,
    `(?:here|me|us|ici|moi|nous|côté|proximité|bord|centre|cœur|هنا|مني|منا)${END}`,
    `(?:${WITH_THE}|ال(?:مدينة(?! المنورة)|محطة|مطار|بحر|شاط[ئي]|جبل|قرب|ليل|نهار|غد|ويكند|له))${END}`,
  ].join('|')})`,
  'u',
)

/** "Le meilleur hôtel de Fès". In small letters it can be anything: "un hôtel de charme". */
const OF = new RegExp(`${BEGIN}(?:(?:de|of|sur)\\s+|d[’'])(?=\\p{Lu})${NAME}`, 'gu')
/** What else can stand after a house or a room. */
const MORE = 'rooms?|double|simple|in|at|à|aux?|en|les?|la|de|of|sur|بال\\S+'
/** "Hotel Marrakech", "riad Lina", "bed sheets": which of them it is, only the assistant can tell. */
const NAMED = new RegExp(
  `${whole(`${HOUSES}|${ROOMS}`)}\\s+(?!(?:${AFTER}|${MORE})${END})\\p{L}`,
  'u',
)

/** Where somebody wants to spend the night, if they say so. */
export function stayPlace(input: string): string | null {
  const places = [PLACES, IN_ONE_WORD, ONTO_A_TOWN, OF]
    .flatMap(pattern => [...input.trim().matchAll(pattern)])
    .map(([, name]) => name)
  return places.find(name => !NO_PLACE.test(name)) ?? null
}

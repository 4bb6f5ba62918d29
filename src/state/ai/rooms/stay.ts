import {BEGIN, END} from '@/lib/assistant/words/counts'
import {parseAction} from '@/lib/assistant/words/parse-action'
import {RIAD_AR} from '@/lib/projects/sentence/kind'

/** Whole words, in scripts that `\b` does not know, too. */
const whole = (words: string) => `${BEGIN}(?:${words})${END}`
const later = (before: string, after: string) =>
  new RegExp(`${whole(before)}[^.!?؟]*?${whole(after)}`, 'u')

/** Somewhere to spend the night, in three languages. */
const HOUSES = [
  'guest ?houses?|h[oô]tels?(?! de ville)|hostels?|riads?|auberges?|hébergements?',
  `(?:maison|chambre)s? d[’']hôtes?|فندقا?|(?:ال)?فنادق|[أا]و[تط]يل|نزل|دار ضيافة|${RIAD_AR}`,
].join('|')
const ROOMS = "beds?|rooms?|lits?|chambres?(?! d[’'])|سرير(?:ا|ًا|اً)?|غرفة"

/** Who looks for one says so right before it, or begins with it: "I run a hotel" is about something else. */
const LOOKS = [
  'need|want|like|looking for|find(?: me)?|book(?: me)?|show me(?: the)?|are there|do you have',
  'cherche|veux|voudrais|besoin|trouve[rz]?(?:-moi)?|r[ée]serve[rz]?',
  '[أا]ريد|بغيت|حجز|[أا]بحث عن|[أا]رني',
].join('|')
const WHICH = [
  'an?|any|some|another|two|\\d+|the \\S*est|cheap|nice|quiet|double|single',
  "(?:d[’'])?une?|des|deux|les? meilleure?s?|petite?|شي",
].join('|')
const asks = (what: string) =>
  new RegExp(`(?:^(?:\\S+[,،] )?|${whole(LOOKS)} )(?:(?:${WHICH}) )*(?:${what})${END}`, 'u')
const ASKS_A_HOUSE = asks(HOUSES)
const ASKS_A_ROOM = asks(ROOMS)
/** In small letters it can be anything: "un lit à deux places", "une chambre à coucher". */
const FURNITURE = /(?:[Ll]it|[Cc]hambre)s? à \p{Ll}/u
/** It is to be had for longer, or somebody offers it. */
const FOR_GOOD = new RegExp(
  whole('for (?:sale|rent)|à (?:vendre|acheter|louer)|لل(?:بيع|كراء|[إا]يجار)'),
  'u',
)

const SLEEPS = [
  '(?:place|somewhere|where) (?:to|can (?:i|we)) (?:stay|sleep)',
  'où (?:dormir|loger)|dormir à|loger à|مكان للمبيت|مكان أنام فيه|أبيت في',
].join('|')
const SLEEP = new RegExp(`${whole(SLEEPS)}|بغيت بلاصة|فين نبات`, 'u')
const WANTS_A_STAY = later('need|want|looking for|find me|find|book', 'stay')
const STAY_THERE = new RegExp(`${whole('stay')}\\s+${whole('in|at|near')}`, 'u')
const CHERCHE = later('cherche|voudrais|veux', 'dormir|loger')

/** Somebody looks for a place to spend the night. What is missed here, the assistant answers. */
export function isStayAsk(input: string): boolean {
  const words = input.trim().toLowerCase()
  const says = (pattern: RegExp) => pattern.test(words)
  if ([SLEEP, WANTS_A_STAY, STAY_THERE, CHERCHE].some(says)) return true
  if (says(FOR_GOOD)) return false
  const hasPlace = stayPlace(input) !== null
  if (says(ASKS_A_HOUSE)) return hasPlace || !says(NAMED)
  if (!says(ASKS_A_ROOM) || says(NAMED) || FURNITURE.test(input)) return false
  return hasPlace || parseAction('stay', input) !== null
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
  'for|from|on|with|until|before|near|nearby|close|by|here|and|or|that|which|is',
  'but|if|so|not|where|my|our|we|i|as \\S+ as',
  'now|right now|asap|available|please|thanks?|cheap|under|around|max',
  "pour|du|dès|avec|jusqu[’']au|avant|près|proches?|au|dans|face|ici|et|ou|qui",
  'mais|si possible|pas|car|où|mon|notre|je|nous',
  "maintenant|disponibles?|libres?|s[’']il|svp|stp|merci|bon marché|(?:à )?moins",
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
/** What else can stand after a house or a room. */
const MORE = 'rooms?|double|simple|in|at|à|aux?|en|les?|la|de|of|sur|بال\\S+'
/** "Hotel Marrakech", "riad Lina", "bed sheets": which of them it is, only the assistant can tell. */
const NAMED = new RegExp(
  `${whole(`${HOUSES}|${ROOMS}`)}\\s+(?!(?:${AFTER}|${MORE})${END})\\p{L}`,
  'u',
)

/** Where somebody wants to spend the night, if they say so. */
export function stayPlace(input: string): string | null {
  const places = [PLACES, IN_ONE_WORD, OF]
    .flatMap(pattern => [...input.trim().matchAll(pattern)])
    .map(([, name]) => name)
  return places.find(name => !NO_PLACE.test(name)) ?? null
}

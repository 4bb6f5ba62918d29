import {latinDigits} from '@/lib/numbers/read'
import {type PlaceHit, searchPlaces} from '@/lib/places/geocode'
import {draftForKind, KIND_PLAYBOOKS, NAME_MAX, type ProjectDraft, ROOMS_MAX} from '../draft/draft'
import {type RoomWords, withPlaceKind} from '../draft/playbook'
import {
  CALLED,
  CALLED_AR,
  FROM,
  type KindReading,
  kindOfLine,
  LETTER,
  QUOTED,
  TO,
  withoutName,
} from './kind'

/** What a sentence says of a business, as far as it says it. */
export interface LineReading extends Partial<KindReading> {
  name?: string
  town?: PlaceHit
  roomCount?: number
}

/** Reads a sentence such as "A riad called Dar Lina in Fez with 5 rooms". */
export async function readLine(line: string, signal?: AbortSignal): Promise<LineReading> {
  const rest = latinDigits(withoutName(line)).replace(/\s+/g, ' ')
  const rooms = roomsIn(rest)
  return {
    ...kindOfLine(line),
    name: nameIn(line),
    roomCount: rooms?.count,
    town: await townIn(rooms ? rest.replace(rooms.words, ',') : rest, signal),
  }
}

const nameIn = (line: string) =>
  [QUOTED, CALLED, CALLED_AR]
    .map(pattern => pattern.exec(line.normalize())?.[1].trim())
    .find(Boolean)

/** The numbers from one as they are said before rooms, in three languages. */
const NUMBERS = [
  'one|une|واحدة',
  'two|deux',
  'three|trois|ثلاثة?',
  'four|quatre|[أا]ربعة?',
  'five|cinq|خمسة?',
  'six|ستة?',
  'seven|sept|سبعة?',
  'eight|huit|ثماني?ة?',
  'nine|neuf|تسعة?',
  'ten|dix|عشرة?',
  'eleven|onze|[إا]حدى عشرة',
  'twelve|douze|اثنت[اي] عشرة',
  'thirteen|treize|ثلاث عشرة',
  'fourteen|quatorze|[أا]ربع عشرة',
  'fifteen|quinze|خمس عشرة',
  'sixteen|seize|ست عشرة',
  'seventeen|dix-sept|سبع عشرة',
  'eighteen|dix-huit|ثماني عشرة',
  'nineteen|dix-neuf|تسع عشرة',
  'twenty|vingt|عشر(?:ون|ين)',
]
const ROOMS = `(?:${LETTER}+ )?(?:(?:bed)?rooms?|chambres?|suites?|tent[es]?s?|غرفة?|خيام|خيمة)${TO}`
const BEFORE = '(?<![\\p{L}\\p{N}_.,-])'
const COUNTED = new RegExp(`${BEFORE}(?:بـ?)?(\\d{1,3}) ${ROOMS}`, 'iu')
/** Arabic writes "with" and the number as one word, and has a word of its own for two rooms. */
const TWO = new RegExp(`${BEFORE}ب?غرفت(?:ين|ان)${TO}`, 'u')
const SAID = NUMBERS.map(words => new RegExp(`${BEFORE}ب?(?:${words}) ${ROOMS}`, 'iu'))

/** How many rooms a text tells of, and the words that do. */
function roomsIn(text: string): {count: number; words: string} | undefined {
  const [counted, digits] = COUNTED.exec(text) ?? []
  if (counted && Number(digits)) return {count: Number(digits), words: counted}
  const [two] = TWO.exec(text) ?? []
  if (two) return {count: 2, words: two}
  // Some of the greater numbers end like a smaller one.
  const at = SAID.findLastIndex(rule => rule.test(text))
  return at < 0 ? undefined : {count: at + 1, words: SAID[at].exec(text)![0]}
}

/** Arabic can write "in the" as one word with the town. */
const IN = `${FROM}(?:(?:in|at|à|en|au|في)\\s+|[بف](?=ال))`
/** "At home", "online", "wholesale": there are towns of that name. */
const NO_TOWN = `(?:home|domicile|ligne|gros|ال(?:منزل|بيت|جملة|تقسيط))${TO}`
const PLACES = new RegExp(
  `${IN}(?!${NO_TOWN})(?=(.+?)\\s*(?:${FROM}(?:with|avec|مع|به|بها|فيه|فيها)${TO}|[,،.;!?]|$))`,
  'giu',
)

/** Lower case, without accents. */
const folded = (text = '') => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase().trim()

async function townIn(line: string, signal?: AbortSignal): Promise<PlaceHit | undefined> {
  // "in Fez at the old gate": the town may end before the next such word, too.
  const said = [...line.matchAll(PLACES)].flatMap(([, words]) => [
    words,
    words.split(new RegExp(`\\s+${IN}`, 'iu'))[0],
  ])
  for (const words of new Set(said)) {
    const hits = await searchPlaces(words, {scope: 'area', signal})
    const found = hits.find(hit =>
      [hit.name, hit.latinName].some(name => folded(name) === folded(words)),
    )
    if (found) return found
  }
  return undefined
}

/** The draft with what a sentence says; the rest of it stays. */
export function withReading(
  draft: ProjectDraft,
  {kind, placeKind, name, town, roomCount}: LineReading,
  words: RoomWords,
): ProjectDraft {
  let next = {...(kind ? draftForKind(draft, kind) : draft)}
  if (placeKind) next = withPlaceKind(next, placeKind, words)
  // Whoever has said that they sell things is not asked what they sell.
  if (kind === 'shop') next.playbook ??= KIND_PLAYBOOKS.shop[0]
  if (name) next.name = name.slice(0, NAME_MAX)
  if (town) {
    const {address = '', offered, country = null} = draft.place ?? {}
    next.place = {
      city: town.latinCity || town.city || town.name,
      address: offered ? '' : address,
      country: town.countryCode ?? country,
      lat: town.lat,
      lng: town.lng,
      sure: true,
    }
  }
  if (roomCount && next.rooms.length) next = withRoomCount(next, roomCount)
  return next
}

/** So many rooms in all: one of each kind, and the rest of the first one. */
export function withRoomCount(draft: ProjectDraft, count: number): ProjectDraft {
  let left = Math.max(1, Math.trunc(count))
  const kept = draft.rooms.slice(0, left)
  left -= kept.length
  const rooms = kept.map(room => {
    const more = Math.min(left, ROOMS_MAX - 1)
    left -= more
    return {...room, rooms: 1 + more}
  })
  return {...draft, rooms, roomsEdited: true}
}

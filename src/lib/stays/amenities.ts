import {isRecord} from '@/base/values'

/** What hosts write, in the order in which rooms list it. The first pattern that matches a word counts. */
const WORDS = {
  wifi: /wi-?fi|internet|واي ?فاي|إنترنت/i,
  kitchen: /kitchen|cuisine|مطبخ/i,
  cool: /air.?con|\ba\/?c\b|clim|cooling|تكييف|مكيف/i,
  parking: /parking|garage|موقف/i,
  pool: /pool|piscine|مسبح/i,
  washer: /\bwash|laundry|lave-linge|غسالة/i,
  view: /\bviews?\b|\bvue\b|إطلالة/i,
  terrace: /terrace|terrasse|balcon|rooftop|patio|شرفة|سطح/i,
  checkin: /self.?check|key ?box|lock ?box|autonome|دخول ذاتي/i,
} as const

export type Amenity = keyof typeof WORDS

const KEYS = Object.keys(WORDS) as Amenity[]

function entriesOf(raw: unknown): string[] {
  if (Array.isArray(raw)) return raw.filter(entry => typeof entry === 'string')
  if (typeof raw === 'string') return raw.split(/[,;،؛\n\r]/)
  if (!isRecord(raw)) return []
  return Object.keys(raw).filter(key => [true, 'true', 1].includes(raw[key] as string))
}

/** What a place has, out of whatever its host wrote; each once, in the order above. */
export function amenitiesOf(raw: unknown): Amenity[] {
  const found = entriesOf(raw).map(entry =>
    KEYS.find(key => key === entry.trim() || WORDS[key].test(entry)),
  )
  return KEYS.filter(key => found.includes(key))
}

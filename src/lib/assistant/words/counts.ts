import {latinDigits} from '@/lib/numbers/read'
import {normalizeArabic} from './arabic'

/** What the readers of this folder look through: small letters, Latin digits, plain Arabic spelling. */
export const tidy = (text: string) =>
  latinDigits(normalizeArabic(text.toLowerCase())).replaceAll('’', "'")

/** By number, from 0 on. */
const WORDS = [
  '',
  'one|une|un|واحد|واحده',
  'two|deux|اثنان|اثنين|جوج',
  'three|trois|ثلاث|ثلاثه|تلاته',
  'four|quatre|اربع|اربعه|ربعه',
  'five|cinq|خمس|خمسه',
  'six|ست|سته',
  'seven|sept|سبع|سبعه',
  'eight|huit|ثماني|ثمانيه|ثمان|تمنيه',
  'nine|neuf|تسع|تسعه|تسعود',
  'ten|dix|عشر|عشره',
  'eleven|onze|احدي عشره|احد عشر',
  'twelve|douze|اثنتا عشره|اثنا عشر',
  'thirteen|treize|ثلاث عشره|ثلاثه عشر',
  'fourteen|quatorze|اربع عشره|اربعه عشر',
  'fifteen|quinze|خمس عشره|خمسه عشر',
  'sixteen|seize|ست عشره|سته عشر',
  'seventeen|dix-sept|سبع عشره|سبعه عشر',
  'eighteen|dix-huit|ثماني عشره|ثمانيه عشر',
  'nineteen|dix-neuf|تسع عشره|تسعه عشر',
  'twenty|vingt|عشرون|عشرين',
]

const VALUES = new Map(
  WORDS.flatMap((words, value) => words.split('|').map(word => [word, value] as const)),
)
VALUES.delete('')

/** Not in the middle of another word or number. */
export const BEGIN = '(?<![\\p{L}\\p{N}])'
export const END = '(?![\\p{L}\\p{N}])'

/** What stands after a price. */
export const MONEY = 'dirhams?|dhs?|mad|euros?|€|dollars?|\\$|درهما?|دراهم|يورو|دولارا?'
export const A_NIGHT = '(?:a|per|la|par|/)\\s*(?:night|nuit)'

const longestFirst = [...VALUES.keys()].sort((a, b) => b.length - a.length)
/** A count as a group of a pattern. Arabic writes "and", "for" and "with" onto it. */
export const COUNT = `${BEGIN}[ولب]?(\\d+|${longestFirst.join('|')})`

export const readCount = (text: string) => VALUES.get(text) ?? Number(text)

import {latinDigits} from '@/lib/numbers/read'
import {plainText} from '@/lib/strings/plain'
import type {Person} from './types'

const HOME = '+212'
/** Spreadsheets take the zero away. */
const HOME_NUMBER = /^(?:212|0)?(\d{9})$/

/** The digits as this country dials them. Many people write the zero after the country's code, too. */
const dialled = (phone: string) => phone.replace(/[^\d+]/g, '').replace(/^(?:\+|00)2120?/, '0')

/** A number of this country is found by its code and by its zero. Most come as the backend writes them. */
function phones(phone: string): string {
  if (phone.startsWith(HOME) && phone.length === 13) return `${phone}\n0${phone.slice(4)}`
  const digits = dialled(latinDigits(phone))
  const home = HOME_NUMBER.exec(digits)?.[1]
  return home ? `+212${home}\n0${home}` : digits
}

const plain = (text: string) => plainText(latinDigits(text))

/** People write "JB-445566", "JB.445566" and "JB 445566" for the same card. */
const bare = (number: string) => number.replace(/[\s.\u2010-\u2015-]/g, '')
/** Names keep their dashes. */
const bareNumbers = (text: string) =>
  text.replace(/\S+/g, word => (/\d/.test(word) ? bare(word) : word))

/** Names and places come up again and again. To make one plain costs the phone more than all else here. */
const plainNames = new Map<string, string>()
export const forgetNames = () => plainNames.clear()

function plainName(name: string | null | undefined): string {
  if (!name) return ''
  const known = plainNames.get(name)
  if (known !== undefined) return known
  const made = bareNumbers(plain(name))
  plainNames.set(name, made)
  return made
}

/**
 * What somebody is found by, line by line. The names stand first: the same text puts people in order, by
 * last and then by first name.
 */
export function textOf(person: Person): string {
  const {lastName, firstName, code, cin, phone, commune, neighborhood} = person
  const names = `${plainName(lastName)}\n${plainName(firstName)}`
  const numbers = `${bare(code ?? '')}\n${bare(latinDigits(cin ?? ''))}`.toLowerCase()
  const places = `${plainName(commune)}\n${plainName(neighborhood)}`
  return `${names}\n${numbers}\n${phone ? phones(phone) : ''}\n${places}`
}

/** A phone number, or its beginning, as people write it: "06.12 34-56" is one word. */
const NUMBER = /^\(?[+0][\d\s().-]*$/

/** Each of these has to occur. No blank stands in them: none reaches from one line into the next. */
export function wordsOf(query: string): string[] {
  const typed = latinDigits(query).trim()
  if (NUMBER.test(typed)) return [dialled(typed)]
  return bareNumbers(plain(query)).split(/\s+/).filter(bare)
}

import {isHandle} from '../ids/did'
import type {Facet, FacetFeature} from '../lexicon/richtext'
import {looksLikeDomain} from './domains'
import {graphemeLength} from './graphemes'
import {INVISIBLE, PUNCTUATION} from './punctuation'
import {utf8Length} from './utf8'

const MAX_TAG = 64
const CANDIDATE = /[@#＃.]|:\/\//
const BRACKETS = `[([{"'“‘«‹「『（]*`
/** Arabic writes "and" and "to" as one with the word that follows, and French its "l’" and "d’". */
const JOINED = `(?:[\\u0621-\\u0652]{1,3}|[a-zA-Z]{1,6}['’])`
const OPENING = new RegExp(`^${BRACKETS}(?:${JOINED}(?=[@#＃]))?`)
/** At the end of a text: what there is of a handle by now. */
export const BEGUN_MENTION = new RegExp(`(?<!\\S)${BRACKETS}${JOINED}?@([a-zA-Z0-9.-]*)$`)
const TRAILING = new RegExp(`[${PUNCTUATION}${INVISIBLE}]`)
/** A link may end in a slash, a hyphen and the like. */
const BEHIND_LINK = /[.,:;!?'"”’»›،؛؟。、！？」』）]/
const WEB_ADDRESS = /(?:^|[^a-z0-9])(https?:\/\/[^\s/?#]\S*)/i
const BARE_ADDRESS = /^((?:[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\.)+[a-z]+)(?::\d+)?(?:[/?#]\S*)?/i
const HANDLE = /^@([a-z0-9.-]+[a-z0-9])/i
const TAG = new RegExp(`^[#＃](?!\ufe0f)([^\\s${INVISIBLE}]+)`)
const ONLY_DIGITS = new RegExp(`^[\\d${PUNCTUATION}]*$`)

interface Found {
  /** Where in its word it starts, and how long it is. */
  at: number
  length: number
  feature: FacetFeature
}

/** The links, mentions and tags of a text. Mentions have no DID yet: `did` holds the handle. */
export function detectFacets(text: string): Facet[] {
  const facets: Facet[] = []
  let index = 0
  let byte = 0
  for (const {0: word, index: start} of text.matchAll(/\S+/g)) {
    if (!CANDIDATE.test(word)) continue
    const found = detectInWord(word)
    if (!found) continue
    const from = start + found.at
    const byteStart = byte + utf8Length(text, index, from)
    index = from + found.length
    byte = byteStart + utf8Length(text, from, index)
    facets.push({index: {byteStart, byteEnd: byte}, features: [found.feature]})
  }
  return facets
}

function detectInWord(word: string): Found | undefined {
  const web = WEB_ADDRESS.exec(word)
  if (web) {
    const uri = trimLink(web[1])
    if (!/^https?:\/\/$/i.test(uri)) {
      const at = web.index + web[0].length - web[1].length
      return {at, length: uri.length, feature: link(uri)}
    }
  }
  const at = OPENING.exec(word)![0].length
  const rest = word.slice(at)
  const handle = HANDLE.exec(rest)?.[1]
  if (handle && isHandle(handle)) {
    const feature = {$type: 'app.zudi.richtext.facet#mention', did: handle} as const
    return {at, length: handle.length + 1, feature}
  }
  const tag = trimEnd(TAG.exec(rest)?.[1] ?? '', TRAILING)
  if (tag && !ONLY_DIGITS.test(tag) && graphemeLength(tag) <= MAX_TAG) {
    return {at, length: tag.length + 1, feature: {$type: 'app.zudi.richtext.facet#tag', tag}}
  }
  const bare = BARE_ADDRESS.exec(rest)
  if (bare && looksLikeDomain(bare[1]) && !/^[@a-z0-9-]/i.test(rest.slice(bare[0].length))) {
    const address = trimLink(bare[0])
    return {at, length: address.length, feature: link(`https://${address}`)}
  }
}

function link(uri: string): FacetFeature {
  return {$type: 'app.zudi.richtext.facet#link', uri}
}

/** Without the marks of the sentence around it; a closing bracket stays when the link opened it. */
function trimLink(address: string): string {
  let link = trimEnd(address, BEHIND_LINK)
  let surplus = link.split(')').length - link.split('(').length
  while (surplus-- > 0 && link.endsWith(')')) link = trimEnd(link.slice(0, -1), BEHIND_LINK)
  return link
}

function trimEnd(text: string, marks: RegExp) {
  let end = text.length
  while (end > 0 && marks.test(text[end - 1])) end--
  return text.slice(0, end)
}

import type {AnyRecord} from '@/atproto/lexicon/repo'
import {XrpcError} from '../http/errors'
import {isRecord} from '../http/fields'

type Rule = (value: unknown) => boolean
type Rules = Record<string, Rule>

const MAX_GRAPHEMES = 300

const text: Rule = value => typeof value === 'string'
const date: Rule = value => typeof value === 'string' && !Number.isNaN(Date.parse(value))
const did: Rule = value => typeof value === 'string' && /^did:[a-z]+:\S+$/.test(value)
const uri: Rule = value => typeof value === 'string' && value.startsWith('at://')
const ref: Rule = value => isRecord(value) && uri(value.uri) && text(value.cid)
const maybe =
  (rule: Rule): Rule =>
  value =>
    value === undefined || rule(value)
const listOf =
  (rule: Rule): Rule =>
  value =>
    Array.isArray(value) && value.every(rule)
const file: Rule = value =>
  isRecord(value) && value.$type === 'blob' && isRecord(value.ref) && text(value.ref.$link)

const graphemes = new Intl.Segmenter()
const postText: Rule = value =>
  typeof value === 'string' && [...graphemes.segment(value)].length <= MAX_GRAPHEMES
const reply: Rule = value => isRecord(value) && ref(value.root) && ref(value.parent)
const typed: Rule = value => isRecord(value) && text(value.$type)
const facet: Rule = value =>
  isRecord(value) &&
  isRecord(value.index) &&
  Number.isInteger(value.index.byteStart) &&
  Number.isInteger(value.index.byteEnd) &&
  listOf(typed)(value.features)

const subject = {subject: did, createdAt: date}

/** What a server requires of the records that it knows; others are kept as they come. */
const RULES: Record<string, Rules> = {
  'app.zudi.actor.profile': {
    displayName: maybe(text),
    description: maybe(text),
    avatar: maybe(file),
    banner: maybe(file),
    pinnedPost: maybe(ref),
    createdAt: maybe(date),
  },
  'app.zudi.feed.post': {
    text: postText,
    createdAt: date,
    reply: maybe(reply),
    embed: maybe(typed),
    facets: maybe(listOf(facet)),
    langs: maybe(listOf(text)),
  },
  'app.zudi.feed.like': {subject: ref, createdAt: date},
  'app.zudi.feed.repost': {subject: ref, createdAt: date},
  'app.zudi.feed.threadgate': {
    post: uri,
    allow: maybe(listOf(typed)),
    hiddenReplies: maybe(listOf(uri)),
    createdAt: date,
  },
  'app.zudi.feed.postgate': {post: uri, createdAt: date},
  'app.zudi.graph.follow': subject,
  'app.zudi.graph.block': subject,
  'app.zudi.graph.list': {name: text, purpose: text, createdAt: date},
  'app.zudi.graph.listitem': {...subject, list: uri},
  'app.zudi.graph.listblock': {subject: uri, createdAt: date},
  'app.zudi.graph.starterpack': {name: text, list: uri, createdAt: date},
}

const ONLY_SELF = ['app.zudi.actor.profile', 'app.zudi.actor.status', 'chat.zudi.actor.declaration']

const invalid = (message: string) => new XrpcError('InvalidRequest', message)

/** The record, when a server would take it. */
export function checkRecord(collection: string, rkey: string, value: unknown): AnyRecord {
  if (!isRecord(value)) throw invalid('The record must be an object')
  const record = {...value, $type: value.$type ?? collection}
  if (record.$type !== collection) {
    throw invalid(`Invalid $type: expected ${collection}, got ${record.$type}`)
  }
  if (!/^[\w.~:-]{1,512}$/.test(rkey) || (ONLY_SELF.includes(collection) && rkey !== 'self')) {
    throw invalid(`Invalid record key for ${collection}: ${rkey}`)
  }
  for (const [field, rule] of Object.entries(RULES[collection] ?? {})) {
    if (!rule(value[field])) throw invalid(`Invalid ${collection} record: Record/${field}`)
  }
  return record as AnyRecord
}

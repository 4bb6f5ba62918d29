import type {AnyRecord} from '@/atproto/lexicon/repo'
import {type ValidatedType, validate} from '@/atproto/lexicon/validate'
import {XrpcError} from '../http/errors'
import {isRecord} from '../http/fields'

const ONLY_SELF = [
  'app.zudi.actor.profile',
  'app.zudi.actor.status',
  'app.zudi.labeler.service',
  'chat.zudi.actor.declaration',
]

/** The kinds that a server knows the fields of; it keeps any other record as it comes. */
const KNOWN: ValidatedType[] = [
  'app.zudi.actor.profile',
  'app.zudi.actor.status',
  'app.zudi.feed.like',
  'app.zudi.feed.post',
  'app.zudi.feed.postgate',
  'app.zudi.feed.repost',
  'app.zudi.feed.threadgate',
  'app.zudi.graph.block',
  'app.zudi.graph.follow',
  'app.zudi.graph.list',
  'app.zudi.graph.listblock',
  'app.zudi.graph.listitem',
  'app.zudi.graph.starterpack',
]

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
  const known = KNOWN.find(type => type === collection)
  const checked = known && validate(known, record)
  if (checked && !checked.success) {
    throw invalid(`Invalid ${collection} record: ${checked.error.message}`)
  }
  return record as AnyRecord
}

/*
 * Reads and writes opening hours and dates off through the Mirvak API, for a single resource or
 * for the store as a whole. Both share the same record types and the same converters between the
 * snake_case wire and the camelCase app; they differ in their paths, and store records have their
 * `resourceId` replaced by one fixed word. Lists go through `rowsOf`, which passes over entries
 * that are no records, while a record that was just saved is read with `readWire` first. Nothing
 * is kept here between calls, so a caller who changes something has to list again or use the
 * returned record.
 */
import {id as idOf, need, number, row, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {readWire, type Wire} from '@/lib/api/mirvak/wire'
import {COMMERCE} from '@/lib/trade/api/request'
import {resourcePlace} from './resources'

/** In place of a resource's id: the store's own hours. */
const STORE = 'store'

/** From one time of the day ("09:00:00") to another. */
export interface AvailabilityRule {
  id: string
  resourceId: string
  /** "weekly", or something for one day. */
  ruleType: string
  /** 0 is Sunday. */
  weekday: number | null
  overrideDate: string | null
  startTime: string
  endTime: string
  validFrom: string | null
  validUntil: string | null
}

/**
 * The optional fields may be left out or null, which comes to the same: `ruleToSnake` sends null
 * for both.
 */
export type RuleInput = Pick<AvailabilityRule, 'ruleType' | 'startTime' | 'endTime'> &
  Partial<Pick<AvailabilityRule, 'weekday' | 'overrideDate' | 'validFrom' | 'validUntil'>>

/** Time off, or days on which a store is closed. */
export interface DateException {
  id: string
  resourceId: string
  startsAt: string
  endsAt: string
  reason: string | null
}

export type ExceptionInput = Pick<DateException, 'startsAt' | 'endsAt' | 'reason'>

/**
 * Gives nothing where no warning came; `createAvailability` turns that into null.
 */
const readWarning = row<{message: string}>({message: need(text)})

/**
 * No field is demanded: a missing id, type or time becomes an empty text, and the other fields
 * become null. The weekday needs `??` and not `||`, as 0 is Sunday and would otherwise be lost as
 * null.
 */
export const ruleToCamel = (wire: Wire): AvailabilityRule => ({
  id: idOf(wire.id) ?? '',
  resourceId: idOf(wire.resource_id) ?? '',
  ruleType: text(wire.rule_type) ?? '',
  weekday: number(wire.weekday) ?? null,
  overrideDate: text(wire.override_date) ?? null,
  startTime: text(wire.start_time) ?? '',
  endTime: text(wire.end_time) ?? '',
  validFrom: text(wire.valid_from) ?? null,
  validUntil: text(wire.valid_until) ?? null,
})

/**
 * Unset fields go out as an explicit null and aren't left out. A rule with 'weekly', weekday 1,
 * "09:00:00" and "17:00:00" is sent with `override_date`, `valid_from` and `valid_until` all null.
 */
const ruleToSnake = (rule: RuleInput) => ({
  rule_type: rule.ruleType,
  weekday: rule.weekday ?? null,
  override_date: rule.overrideDate ?? null,
  start_time: rule.startTime,
  end_time: rule.endTime,
  valid_from: rule.validFrom ?? null,
  valid_until: rule.validUntil ?? null,
})

export const exceptionToCamel = (wire: Wire): DateException => ({
  id: idOf(wire.id) ?? '',
  resourceId: idOf(wire.resource_id) ?? '',
  startsAt: text(wire.starts_at) ?? '',
  endsAt: text(wire.ends_at) ?? '',
  reason: text(wire.reason) ?? null,
})

/**
 * Picks the three fields by name, so anything else that an object carries at run time, such as an
 * id, isn't sent.
 */
const exceptionToSnake = ({startsAt, endsAt, reason}: ExceptionInput) => ({
  starts_at: startsAt,
  ends_at: endsAt,
  reason,
})

/**
 * An answer that is no list counts as an empty one and raises no error. From two records and a
 * null, two rows come out, in their old order.
 */
const rowsOf = <Row>(rows: unknown, read: (wire: Wire) => Row): Row[] =>
  Array.isArray(rows) ? rows.filter(isRecord).map(read) : []

/** Some answers name another resource, or none. */
const ofStore = <Row extends {resourceId: string}>(row: Row): Row => ({...row, resourceId: STORE})

/**
 * The id is made fit for a path by `resourcePlace`; the id of a rule that is put behind it needs
 * `idInPath` of its own.
 */
const rulesOf = (resourceId: string) => `${resourcePlace(resourceId)}/availability`
const exceptionsOf = (resourceId: string) => `${resourcePlace(resourceId)}/exceptions`

/**
 * `unwrap` gets no reader here, since `rowsOf` takes any value and sorts it out itself.
 */
export async function listAvailability(resourceId: string, client = getMirvakApiClient()) {
  return rowsOf(unwrap(await client.get(rulesOf(resourceId))), ruleToCamel)
}

export interface SavedRule {
  rule: AvailabilityRule
  /** The rule is saved, and the seller should know something about it. */
  warning: {message: string} | null
}

export async function createAvailability(
  resourceId: string,
  rule: RuleInput,
  {force}: {force?: boolean} = {},
  client = getMirvakApiClient(),
): Promise<SavedRule> {
  // `force` travels in the query, apart from the rule in the body.
  const path = formQuery(rulesOf(resourceId), ifSet({force}))
  const saved = unwrap(await client.post(path, ruleToSnake(rule)), readWire)
  // The warning lies in the same object as the fields of the rule. `ruleToCamel` doesn't carry it
  // over, so it has to be read from `saved` as well.
  return {rule: ruleToCamel(saved), warning: readWarning(saved.warning) ?? null}
}

export async function deleteAvailability(
  resourceId: string,
  ruleId: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(`${rulesOf(resourceId)}/${idInPath(ruleId)}`))
}

/**
 * Either end may be missing. Both texts are passed on as they are, without a check of their form
 * or order.
 */
export interface Between {
  from?: string
  to?: string
}

export async function listExceptions(
  resourceId: string,
  {from, to}: Between = {},
  client = getMirvakApiClient(),
) {
  const path = formQuery(exceptionsOf(resourceId), ifSet({from, to}))
  return rowsOf(unwrap(await client.get(path)), exceptionToCamel)
}

export async function createException(
  resourceId: string,
  input: ExceptionInput,
  client = getMirvakApiClient(),
): Promise<DateException> {
  const body = exceptionToSnake(input)
  // The result is built from the answer and not from `input`, as the id is known only from there.
  return exceptionToCamel(unwrap(await client.post(exceptionsOf(resourceId), body), readWire))
}

export async function deleteException(
  resourceId: string,
  exceptionId: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(`${exceptionsOf(resourceId)}/${idInPath(exceptionId)}`))
}

/**
 * The store has paths of its own, outside those of the resources. `STORE` only marks records in
 * the app and never becomes part of a path.
 */
const HOURS = `${COMMERCE}/store-hours`
const CLOSURES = `${COMMERCE}/store-closures`

/** Without a seller: the own store's. */
export async function listStoreAvailability(sellerDid?: string, client = getMirvakApiClient()) {
  const path = formQuery(HOURS, ifSet({sellerDid}))
  // `ofStore` has to come after `ruleToCamel`, because it overwrites the `resourceId` that was
  // read there.
  return rowsOf(unwrap(await client.get(path)), ruleToCamel).map(ofStore)
}

/**
 * Gives the bare rule, unlike `createAvailability`, which returns a `SavedRule` with its warning.
 */
export async function createStoreAvailability(rule: RuleInput, client = getMirvakApiClient()) {
  return ofStore(ruleToCamel(unwrap(await client.post(HOURS, ruleToSnake(rule)), readWire)))
}

export async function deleteStoreAvailability(
  id: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(`${HOURS}/${idInPath(id)}`))
}

export async function listStoreExceptions(
  {from, to, sellerDid}: Between & {sellerDid?: string} = {},
  client = getMirvakApiClient(),
) {
  // `sellerDid` keeps its camelCase in the query, though the bodies sent from here use snake_case.
  const path = formQuery(CLOSURES, ifSet({from, to, sellerDid}))
  return rowsOf(unwrap(await client.get(path)), exceptionToCamel).map(ofStore)
}

export async function createStoreException(input: ExceptionInput, client = getMirvakApiClient()) {
  const body = exceptionToSnake(input)
  return ofStore(exceptionToCamel(unwrap(await client.post(CLOSURES, body), readWire)))
}

export async function deleteStoreException(
  id: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(`${CLOSURES}/${idInPath(id)}`))
}

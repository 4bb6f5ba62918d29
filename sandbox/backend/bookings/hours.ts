import {type Context, Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import type {World} from '../../world/world'
import {missing, refused} from '../commerce/requests'
import {type Diary, diaryOf} from './diary'
import {type Exception, newId, type Rule, STORE} from './rows'
import {isDay} from './zones'

type Place = Pick<Rule, 'seller_did' | 'resource_id'>
const isAt =
  ({seller_did, resource_id}: Place) =>
  (one: Place) =>
    one.seller_did === seller_did && one.resource_id === resource_id

const view = <Row extends Place>({seller_did: _, ...row}: Row) => row

const TIME = /^([01]\d|2[0-3]):[0-5]\d:[0-5]\d$/

/** Hours may lie over one another: whoever adds a range moves it to its place afterwards. */
function addRule(diary: Diary, place: Place, body: Fields) {
  const time = (name: string) => {
    if (!TIME.test(body.text(name))) throw refused(`"${name}" must be a time like "09:00:00"`)
    return body.text(name)
  }
  const day = (name: string) => {
    const text = body.textOr(name, null)
    if (text && !isDay(text)) throw refused(`"${name}" must be a day`)
    return text
  }
  const rule: Rule = {
    ...place,
    id: newId('rule'),
    rule_type: body.text('rule_type'),
    weekday: body.has('weekday') ? body.number('weekday') : null,
    override_date: day('override_date'),
    start_time: time('start_time'),
    end_time: time('end_time'),
    valid_from: day('valid_from'),
    valid_until: day('valid_until'),
  }
  const {weekday, override_date, start_time, end_time} = rule
  const isWeekly = rule.rule_type === 'weekly'
  if (isWeekly && !(Number.isInteger(weekday) && weekday! >= 0 && weekday! <= 6)) {
    throw refused('"weekday" must be 0 to 6')
  }
  if (!isWeekly && !override_date) throw refused('Say for which day this is')
  if (end_time === start_time) throw refused('These hours are empty')
  const isCrossed = diary.rules
    .filter(isAt(place))
    .filter(one => one.weekday === weekday && one.override_date === override_date)
    .some(one => one.start_time < closingOf(rule) && start_time < closingOf(one))
  diary.rules.push(rule)
  const isTold = isCrossed && place.resource_id !== STORE
  return {...rule, warning: isTold ? {message: 'These hours overlap with others'} : null}
}

/** An earlier time than the start is one of the next morning. */
const closingOf = ({start_time, end_time}: Rule) => (end_time > start_time ? end_time : '24:00:00')

function addException(diary: Diary, place: Place, body: Fields): Exception {
  const starts_at = body.text('starts_at')
  const ends_at = body.text('ends_at')
  if (!(Date.parse(starts_at) < Date.parse(ends_at))) {
    throw refused('The last day must not come before the first')
  }
  const reason = body.textOr('reason', null)
  const exception = {...place, id: newId('exception'), starts_at, ends_at, reason}
  diary.exceptions.push(exception)
  return exception
}

function exceptionsBetween(diary: Diary, place: Place, query: Fields) {
  const time = (name: string, otherwise: number) => Date.parse(query.textOr(name, '')) || otherwise
  const from = time('from', Number.NEGATIVE_INFINITY)
  const to = time('to', Number.POSITIVE_INFINITY)
  return diary.exceptions
    .filter(isAt(place))
    .filter(one => Date.parse(one.ends_at) >= from && Date.parse(one.starts_at) <= to)
    .sort((a, b) => (a.starts_at < b.starts_at ? -1 : 1))
}

/** Takes one away, when it is of this place. */
function without<Row extends Place & {id: string}>(rows: Row[], place: Place, id: string) {
  if (!rows.some(one => one.id === id && isAt(place)(one))) throw missing('Entry')
  return rows.filter(one => one.id !== id)
}

type PlaceOf = (c: Context<Signed>, change: boolean) => Place

/** The rules and the time off of a place that the path or the reader names. */
function keep(
  diary: Diary,
  app: Hono<Signed>,
  placeOf: PlaceOf,
  paths: {rules?: string; exceptions?: string},
) {
  const {rules, exceptions} = paths
  if (rules !== undefined) {
    app.get(rules || '/', c => ok(c, diary.rules.filter(isAt(placeOf(c, false))).map(view)))
    app.post(rules || '/', async c => {
      const place = placeOf(c, true)
      const rule = addRule(diary, place, await jsonBody(c))
      return ok(c, view(rule))
    })
    app.delete(`${rules}/:ruleId`, c => {
      diary.rules = without(diary.rules, placeOf(c, true), c.req.param('ruleId'))
      return ok(c)
    })
  }
  if (exceptions !== undefined) {
    app.get(exceptions || '/', c =>
      ok(c, exceptionsBetween(diary, placeOf(c, false), queryOf(c)).map(view)),
    )
    app.post(exceptions || '/', async c => {
      const place = placeOf(c, true)
      return ok(c, view(addException(diary, place, await jsonBody(c))))
    })
    app.delete(`${exceptions}/:exceptionId`, c => {
      const id = c.req.param('exceptionId')
      diary.exceptions = without(diary.exceptions, placeOf(c, true), id)
      return ok(c)
    })
  }
}

/** Of a resource: its seller's side keeps them, and whoever it stands for. */
export function resourceHours(diary: Diary, app: Hono<Signed>) {
  const placeOf: PlaceOf = (c, change) => {
    const resource = diary.resources.get(c.req.param('id') ?? '')
    if (!resource) throw missing('Resource')
    const {id, seller_did, staff_did} = resource
    if (staff_did !== c.get('did')) {
      if (change) diary.checkWorker(c.get('did'), seller_did)
      else diary.checkReader(c.get('did'), seller_did)
    }
    return {seller_did, resource_id: id}
  }
  keep(diary, app, placeOf, {rules: '/:id/availability', exceptions: '/:id/exceptions'})
}

/** Writes name no store: they are about the own one. */
const storeOf =
  (diary: Diary): PlaceOf =>
  (c, change) => {
    const did = c.get('did')
    const seller_did = change ? did : queryOf(c).textOr('sellerDid', did)
    diary.checkReader(did, seller_did)
    return {seller_did, resource_id: STORE}
  }

export function storeHours(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  keep(diaryOf(world), app, storeOf(diaryOf(world)), {rules: ''})
  return app
}

export function storeClosures(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  keep(diaryOf(world), app, storeOf(diaryOf(world)), {exceptions: ''})
  return app
}

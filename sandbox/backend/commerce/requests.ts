import {randomUUID} from 'node:crypto'
import type {Context, Hono} from 'hono'
import {accountOf, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Fields} from '../../http/fields'
import type {Shelf} from '../../world/market/shelf'
import {pageBy} from '../../world/paging'

export const missing = (what: string) => new BackendError(404, `${what} not found`, 'NOT_FOUND')
export const forbidden = (message: string) => new BackendError(403, message, 'FORBIDDEN')
export const refused = (message: string, code = 'VALIDATION_ERROR') =>
  new BackendError(400, message, code)

const READ = {
  text: (body: Fields, name: string) => body.text(name),
  number: (body: Fields, name: string) => body.number(name),
  flag: (body: Fields, name: string) => body.flag(name),
  texts: (body: Fields, name: string) => body.texts(name),
  rows: (body: Fields, name: string) => body.list(name),
}
type Kind = keyof typeof READ

/** The named fields that a body has, each checked for its kind. One that is null empties the record's. */
export function given<Kinds extends Record<string, Kind>>(body: Fields, kinds: Kinds) {
  const found = Object.entries(kinds).filter(([name]) => name in body.all)
  return Object.fromEntries(
    found.map(([name, kind]) => [name, body.has(name) ? READ[kind](body, name) : undefined]),
  ) as {[Name in keyof Kinds]?: ReturnType<(typeof READ)[Kinds[Name]]>}
}

/** One page of a list, under its name, with what tells of the next. */
export function page<Row>(
  c: Context<Signed>,
  name: string,
  rows: Row[],
  {key, view = row => row}: {key: (row: Row) => string; view?: (row: Row) => unknown},
  beside: object = {},
) {
  const {items, cursor} = pageBy(rows, queryOf(c), key, 20)
  return ok(c, {[name]: items.map(view), ...beside, cursor, hasMore: Boolean(cursor)})
}

/** A row that the path, or the body, names by its id, when it is the account's own. */
export function ownRow<Row extends {id: string}>(
  c: Context<Signed>,
  shelf: Shelf<Row>,
  what: string,
  id = c.req.param('id') ?? '',
) {
  const found = shelf.get(id)
  // A stranger learns no more than of an id that was never given.
  if (found?.owner !== accountOf(c)) throw missing(what)
  return found.row
}

type Kept<Row> = {
  shelf: Shelf<Row & {id: string}>
  /** What a row is called when it is missing. */
  what: string
  fields: Record<string, Kind>
  /** Completes a new row. */
  fresh?: (body: Fields) => Partial<Row>
}

/** Lists, adds, changes and removes an account's own rows. */
export function keepRows<Row extends object>(
  app: Hono<Signed>,
  path: string,
  {shelf, what, fields, fresh}: Kept<Row>,
) {
  app.get(path, c => ok(c, shelf.of(accountOf(c))))
  app.post(path, async c => {
    const body = await jsonBody(c)
    const row = {
      ...given(body, fields),
      ...fresh?.(body),
      id: `${what.toLowerCase()}-${randomUUID()}`,
    }
    return ok(c, shelf.add(accountOf(c), row as unknown as Row & {id: string}))
  })
  app.patch(`${path}/:id`, async c =>
    ok(c, Object.assign(ownRow(c, shelf, what), given(await jsonBody(c), fields))),
  )
  app.delete(`${path}/:id`, c => {
    shelf.remove(ownRow(c, shelf, what).id)
    return ok(c)
  })
}

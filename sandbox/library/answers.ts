import type {Context} from 'hono'
import {ok, queryOf, type Signed} from '../http/backend'
import {BackendError} from '../http/errors'
import {pageBy} from '../world/paging'
import type {Entry} from './library'

export const missing = (what: string) => new BackendError(404, `${what} not found`, 'NOT_FOUND')
export const invalid = (message: string) => new BackendError(400, message, 'VALIDATION_ERROR')

type Shown<Item> = {
  key: (item: Item) => string
  data: (items: Item[]) => unknown
  /** How many a page has when nobody says. */
  size: number
}

/** One page of a list. What tells of the next stands beside the data. */
export function page<Item>(c: Context<Signed>, items: Item[], {key, data, size}: Shown<Item>) {
  const {items: found, cursor = null} = pageBy(items, queryOf(c), key, size)
  return ok(c, data(found), {cursor, hasMore: cursor !== null})
}

export const recordsOf = (entries: Entry[]) => entries.map(({record}) => record)

/** One page of documents, under its name. */
export const documentPage = (
  c: Context<Signed>,
  entries: Entry[],
  name = 'documents',
  {size = 20, beside = {}} = {},
) =>
  page(c, entries, {
    key: ({draft}) => draft.slug,
    data: found => ({...beside, [name]: recordsOf(found)}),
    size,
  })

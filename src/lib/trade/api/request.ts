import {type ApiEnvelope, unwrap} from '@/lib/api/mirvak/client'
import type {CommercePage} from './types'

export const COMMERCE = '/api/v1/commerce'

/** A page of a list that stands under its name in `data`, beside what tells of the next one. */
export function unwrapPaginated<Name extends string, Row>(
  reply: ApiEnvelope<unknown>,
  name: Name,
  read: (rows: unknown) => Row[],
): CommercePage<Name, Row> {
  const data = (unwrap(reply) ?? {}) as Record<string, unknown>
  const cursor = typeof data.cursor === 'string' && data.cursor ? data.cursor : undefined
  const page = {cursor, hasMore: (data.hasMore ?? !!cursor) === true}
  return {...page, [name]: read(data[name] ?? [])} as CommercePage<Name, Row>
}

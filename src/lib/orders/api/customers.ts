import {date, having, id, list, map, need, number, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import type {AnyOrderStatus} from '@/lib/trade/api/types'

const CUSTOMERS = `${COMMERCE}/customers`

export type CustomerSegment = 'new' | 'returning' | 'loyal' | 'vip' | 'at_risk' | 'churned'

/** Names as the backend writes them. */
export interface Customer {
  id: string
  name?: string
  handle?: string
  avatar?: string
  segment?: CustomerSegment
  total_spent?: number
  currency?: string
  orders_count?: number
  last_order_at?: string
  tags?: string[]
  notes?: string
}

const readCustomer = row<Customer>({
  id: need(id),
  name: text,
  handle: text,
  avatar: text,
  segment: text,
  total_spent: number,
  currency: text,
  orders_count: number,
  last_order_at: date,
  tags: list(text),
  notes: text,
})

/** One of them, with how to reach them and what they bought. */
export interface CustomerDetail extends Customer {
  did?: string
  phone?: string
  /** Where the latest order went, which tells how the number is meant. */
  country?: string
  email?: string
  orders?: {
    id: string
    orderNumber?: string
    productTitle?: string
    createdAt: string
    total: number
    currency?: string
    status: AnyOrderStatus
    fulfillmentType?: string
  }[]
}

const readCustomerDetail = row<CustomerDetail>({
  ...readCustomer.fields,
  did: text,
  phone: text,
  country: text,
  email: text,
  orders: list(
    row({
      id: need(id),
      orderNumber: id,
      productTitle: text,
      createdAt: or(date, ''),
      total: or(number, 0),
      currency: text,
      status: or(text, ''),
      fulfillmentType: text,
    }),
  ),
})

export interface CustomersQuery {
  page?: number
  limit?: number
  search?: string
  segment?: string
  sort?: string
  order?: string
  tag?: string
  sellerDid?: string
}

export const getCustomers = async (
  {page, limit, search, segment, sort, order, tag, sellerDid}: CustomersQuery = {},
  client = getMirvakApiClient(),
) =>
  unwrap(
    await client.get(
      formQuery(
        `${CUSTOMERS}?`,
        ifSet({page, limit, search, segment, sort, order, tag, sellerDid}),
      ),
    ),
    having({customers: or(list(readCustomer), []), segments: map(number)}),
  )

export const getCustomerDetail = async (id: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(`${CUSTOMERS}/${idInPath(id)}`), readCustomerDetail)

export const updateCustomer = ({id, ...changes}: Partial<Customer> & {id: string}) =>
  apiCall('PATCH', `${CUSTOMERS}/${idInPath(id)}`, changes)

export const getCustomerSegments = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(`${CUSTOMERS}/segments`), map(number))

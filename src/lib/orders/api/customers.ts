import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, COMMERCE, formQuery, idInPath, ifSet} from '@/lib/trade/api/request'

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
    status: string
  }[]
}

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
    await client.get<{customers: Customer[]; segments?: Record<string, number>}>(
      formQuery(
        `${CUSTOMERS}?`,
        ifSet({page, limit, search, segment, sort, order, tag, sellerDid}),
      ),
    ),
  )

export const getCustomerDetail = async (id: string, client = getMirvakApiClient()) =>
  unwrap(await client.get<CustomerDetail>(`${CUSTOMERS}/${idInPath(id)}`))

export const updateCustomer = ({id, ...changes}: Partial<Customer> & {id: string}) =>
  apiCall<Customer>('PATCH', `${CUSTOMERS}/${idInPath(id)}`, changes)

export const getCustomerSegments = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<Partial<Record<CustomerSegment, number>>>(`${CUSTOMERS}/segments`))

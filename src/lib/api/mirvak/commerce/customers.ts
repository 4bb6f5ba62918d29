import {getMirvakApiClient, unwrap} from '../client'
import {apiCall, COMMERCE, formQuery, idInPath, ifSet} from './request'

const CUSTOMERS = `${COMMERCE}/customers`

export type CustomerSegment = 'new' | 'returning' | 'loyal' | 'vip' | 'at_risk' | 'churned'

export interface Customer {
  id: string
  segment?: CustomerSegment
  tags?: string[]
  [field: string]: unknown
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
  unwrap(await client.get<Customer>(`${CUSTOMERS}/${idInPath(id)}`))

export const updateCustomer = ({id, ...changes}: Partial<Customer> & {id: string}) =>
  apiCall<Customer>('PATCH', `${CUSTOMERS}/${idInPath(id)}`, changes)

export const getCustomerSegments = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<Partial<Record<CustomerSegment, number>>>(`${CUSTOMERS}/segments`))

import {
  type Customer,
  type CustomersQuery,
  getCustomerDetail,
  getCustomerSegments,
  getCustomers,
  updateCustomer,
} from '@/lib/orders/api/customers'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useCommercePages} from '@/state/trade/queries/pages'

const {customers, customerDetail, customerSegments} = COMMERCE_QUERY_KEYS

const CUSTOMERS_PAGE = 50

/** One page of the customers. A full one may have another behind it. */
async function customersPage(query: CustomersQuery, cursor = '1') {
  const page = Number(cursor)
  const reply = await getCustomers({...query, page, limit: CUSTOMERS_PAGE})
  const isFull = reply.customers.length === CUSTOMERS_PAGE
  return {...reply, cursor: isFull ? String(page + 1) : undefined}
}

/** The list as it is searched and sorted, page by page. */
export const useCustomerPages = (query: CustomersQuery) =>
  useCommercePages([customers, 'pages', query], cursor => customersPage(query, cursor), {
    staleTime: 60_000,
    isOwn: true,
    keepsLast: true,
  })

/** Everybody whom the list would show at its end, as long as somebody wants to know. */
export async function allCustomers(
  query: CustomersQuery,
  isWanted: () => boolean,
): Promise<Customer[]> {
  const found = new Map<string, Customer>()
  for (let cursor: string | undefined = '1'; cursor && isWanted(); ) {
    const page = await customersPage(query, cursor)
    const known = found.size
    for (const customer of page.customers) found.set(customer.id, customer)
    // A backend can give the same full page for each number.
    cursor = found.size > known ? page.cursor : undefined
  }
  return [...found.values()]
}

/** For a list that fits on one page; the app's own road is `useCustomerPages`. */
export const useCustomersQuery = (query?: CustomersQuery) =>
  useCommerceQuery([customers, query], () => getCustomers(query), {staleTime: 60_000, isOwn: true})

export const useCustomerDetailQuery = (id: string) =>
  useCommerceQuery([customerDetail, id], () => getCustomerDetail(id), {
    staleTime: 60_000,
    isOwn: true,
    enabled: id,
  })

/** For a page that changes what a shop keeps of a customer; the app has none. */
export const useUpdateCustomerMutation = () =>
  useCommerceMutation(updateCustomer, ({id}) => [customers, [customerDetail, id]])

/** For a page of groups of customers; the app has none. */
export const useCustomerSegmentSummaryQuery = () =>
  useCommerceQuery([customerSegments], getCustomerSegments, {staleTime: 300_000, isOwn: true})

import {
  type CustomersQuery,
  getCustomerDetail,
  getCustomerSegments,
  getCustomers,
  updateCustomer,
} from '@/lib/api/mirvak/commerce/customers'
import {useCommerceMutation, useCommerceQuery} from './hooks'
import {COMMERCE_QUERY_KEYS} from './keys'

const {customers, customerDetail, customerSegments} = COMMERCE_QUERY_KEYS

export const useCustomersQuery = (query?: CustomersQuery) =>
  useCommerceQuery([customers, query], () => getCustomers(query), {staleTime: 60_000, isOwn: true})

export const useCustomerDetailQuery = (id: string) =>
  useCommerceQuery([customerDetail, id], () => getCustomerDetail(id), {
    staleTime: 60_000,
    isOwn: true,
    enabled: id,
  })

export const useUpdateCustomerMutation = () =>
  useCommerceMutation(updateCustomer, ({id}) => [customers, [customerDetail, id]])

export const useCustomerSegmentSummaryQuery = () =>
  useCommerceQuery([customerSegments], getCustomerSegments, {staleTime: 300_000, isOwn: true})

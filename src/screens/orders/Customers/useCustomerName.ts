import {useLingui} from '@lingui/react/macro'
import {nameOf} from '@/components/studio-kit/names'
import type {Customer} from '@/lib/orders/api/customers'

/** What a customer is called, whatever is known of them. */
export function useCustomerName() {
  const {t} = useLingui()
  return ({name, handle}: Customer) => nameOf(name, handle) ?? t`Buyer without a name`
}

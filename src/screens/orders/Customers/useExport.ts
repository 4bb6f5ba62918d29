import {useLingui} from '@lingui/react/macro'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import {localDateKey} from '@/lib/days'
import type {CustomersQuery} from '@/lib/orders/api/customers'
import {csvOf} from '@/lib/strings/csv'
import {shareFile} from '@/platform/share-file'
import {allCustomers} from '@/state/orders/queries/customers'
import {keepCustomerFile} from '@/state/shop/seller/customer-file'
import {useSegmentLabels} from './words'

/** Hands the whole list, as it is filtered, to an app that reads tables. */
export function useExport(query: CustomersQuery) {
  const {t} = useLingui()
  const labels = useSegmentLabels()
  const isHere = useIsHere()
  const {isBusy, once} = useOnce()
  const head = [
    t({message: 'Name', context: 'Sorted by'}),
    t`Username`,
    t`Segment`,
    t`Orders`,
    t`Spent`,
    t`Currency`,
    t`Last order`,
  ]

  const share = async () => {
    try {
      const rows = (await allCustomers(query, isHere)).map(one => [
        one.name,
        one.handle,
        one.segment && (labels[one.segment] ?? one.segment),
        one.orders_count,
        one.total_spent,
        one.currency,
        one.last_order_at?.slice(0, 10),
      ])
      // Whoever left the page, or the account, no longer wants it.
      if (!isHere()) return
      const name = `customers-${localDateKey(new Date())}.csv`
      const uri = await keepCustomerFile(name, csvOf([head, ...rows]))
      await shareFile(uri, {mimeType: 'text/csv', title: name})
    } catch (error) {
      Toast.showError(error, t`The list could not be exported.`)
    }
  }
  return {isBusy, exportList: () => once(share)}
}

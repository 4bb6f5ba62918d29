import {
  createDiscount,
  type DiscountChanges,
  type DiscountInput,
  deleteDiscount,
  getMyDiscounts,
  getStoreDiscounts,
  updateDiscount,
} from '@/lib/shop/api/discounts'
import {wholeChange} from '@/lib/shop/discount'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {useNewSince, useSureCreation} from '@/state/trade/queries/sure'

export const useMyDiscountsQuery = (active = true, enabled = true) =>
  useCommerceQuery([KEYS.discounts, active], () => getMyDiscounts({active}), {
    staleTime: 120_000,
    enabled,
    isOwn: true,
  })

/** For a shop's page that lists its codes; the app has none. */
export const useStoreDiscountsQuery = (sellerDid: string) =>
  useCommerceQuery([KEYS.storeDiscounts, sellerDid], () => getStoreDiscounts(sellerDid), {
    staleTime: 60_000,
    enabled: sellerDid,
  })

export const useCreateDiscountMutation = () =>
  useCommerceMutation((discount: DiscountInput) => createDiscount(discount), [KEYS.discounts])

/** For the form that makes a code. */
export function useSureCreateDiscountMutation() {
  const isNew = useNewSince(useMyDiscountsQuery(false).data)
  const {mutateAsync: change} = useUpdateDiscountMutation()
  return useSureCreation(
    'discount',
    useCreateDiscountMutation(),
    async ({code}, sentAt) =>
      (await getMyDiscounts({active: false})).find(
        one => one.code.toUpperCase() === code && isNew(one, sentAt),
      ),
    async ({id: discountId}, discount) => {
      await change({discountId, ...wholeChange(discount)})
    },
    [KEYS.discounts],
  )
}

interface DiscountChange extends DiscountChanges {
  discountId: string
}

export const useUpdateDiscountMutation = () =>
  useCommerceMutation(
    ({discountId, ...changes}: DiscountChange) => updateDiscount(discountId, changes),
    [KEYS.discounts],
  )

/** Takes the discount's id. */
export const useDeleteDiscountMutation = () =>
  useCommerceMutation((discountId: string) => deleteDiscount(discountId), [KEYS.discounts])

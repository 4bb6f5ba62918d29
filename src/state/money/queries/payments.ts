import {
  chargeMirvakPay,
  createPaymentLink,
  createSetupIntent,
  deletePaymentLink,
  deletePaymentMethod,
  getEmailVerification,
  getKycStatus,
  getPaymentLink,
  getSavedPaymentMethods,
  getSellerPaymentLinks,
  type KycRecord,
  savePaymentMethod,
  setDefaultPaymentMethod,
  startKyc,
  verifyEmailCode,
} from '@/lib/money/api/payments'
import {AFTER_A_SALE} from '@/state/orders/queries/after-sale'
import {useCommerceMutation, useCommerceQuery, type When} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useSureMutation} from '@/state/trade/queries/sure'

const {emailVerification, savedPaymentMethods, kycStatus, paymentLinks, paymentLink} =
  COMMERCE_QUERY_KEYS

const own = {staleTime: 60_000, isOwn: true}

export const useEmailVerificationQuery = () =>
  useCommerceQuery([emailVerification], getEmailVerification, {staleTime: 300_000, isOwn: true})

/** For a checkout that asks for a code; the app has none. */
export const useVerifyEmailCodeMutation = () =>
  useCommerceMutation(verifyEmailCode, [emailVerification])

export const useSavedPaymentMethodsQuery = () =>
  useCommerceQuery([savedPaymentMethods], getSavedPaymentMethods, own)

/** Opens the saving of a card. There is none before the card sheet has kept it. */
export const useCreateSetupIntentMutation = () => useCommerceMutation(createSetupIntent)

export const useSavePaymentMethodMutation = () =>
  useCommerceMutation(savePaymentMethod, [savedPaymentMethods])

export const useSetDefaultPaymentMethodMutation = () =>
  useCommerceMutation(setDefaultPaymentMethod, [savedPaymentMethods])

export const useDeletePaymentMethodMutation = () =>
  useCommerceMutation(deletePaymentMethod, [savedPaymentMethods])

export const useSureDeletePaymentMethodMutation = () =>
  useSureMutation(
    useDeletePaymentMethodMutation(),
    async deleted => !(await getSavedPaymentMethods()).some(({id}) => id === deleted),
    [savedPaymentMethods],
  )

/** For a seller who charges a saved card; the app has no page for it. */
export const useChargeMirvakPayMutation = () =>
  useCommerceMutation(chargeMirvakPay, [savedPaymentMethods, ...AFTER_A_SALE])

/** Somebody who comes back to the app comes from the page where they showed who they are. */
export const useKycStatusQuery = (refetchInterval?: When<KycRecord>['refetchInterval']) =>
  useCommerceQuery([kycStatus], getKycStatus, {
    ...own,
    refetchOnWindowFocus: 'always',
    refetchInterval,
  })

export const useStartKycMutation = () => useCommerceMutation(startKyc, [kycStatus])

/**
 * For a seller's links that ask for a sum; the app has no page for them. So are `usePaymentLinkQuery`,
 * `useCreatePaymentLinkMutation` and `useDeletePaymentLinkMutation`.
 */
export const useSellerPaymentLinksQuery = () =>
  useCommerceQuery([paymentLinks], getSellerPaymentLinks, own)

export const usePaymentLinkQuery = (id: string) =>
  useCommerceQuery([paymentLink, id], () => getPaymentLink(id), {...own, enabled: id})

export const useCreatePaymentLinkMutation = () =>
  useCommerceMutation(createPaymentLink, [paymentLinks])

export const useDeletePaymentLinkMutation = () =>
  useCommerceMutation(deletePaymentLink, [paymentLinks])

import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {apiCall, COMMERCE, idInPath} from '@/lib/trade/api/request'

export interface EmailVerification {
  verified?: boolean
  email?: string | null
}

export const getEmailVerification = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<EmailVerification>(`${COMMERCE}/email-verification`))

export const verifyEmailCode = (proof: {code: string}) =>
  apiCall<EmailVerification>('POST', `${COMMERCE}/email-verification/verify`, proof)

/** A card that the buyer keeps for the next time. */
export interface SavedPaymentMethod {
  id: string
  cardBrand?: string
  cardLast4?: string
  cardExpMonth?: number
  cardExpYear?: number
  /** It is charged when nothing else is said. */
  isDefault?: boolean
}

/** `clientSecret` opens the card sheet. It reaches no log and no kept cache. */
export interface SetupIntent {
  clientSecret: string
  ephemeralKey?: string
  customerId?: string
  /** Where the backend wants to be told of the new card; else it hears of it by itself. */
  paymentMethodId?: string
}

const METHODS = `${COMMERCE}/payment-methods`

export const getSavedPaymentMethods = async (client = getMirvakApiClient()) =>
  readRows<SavedPaymentMethod>(unwrap(await client.get(METHODS)), ['id'])

export const createSetupIntent = () => apiCall<SetupIntent>('POST', `${METHODS}/setup-intent`)

export const savePaymentMethod = (method: {stripePaymentMethodId: string; type: 'card'}) =>
  apiCall<SavedPaymentMethod>('POST', METHODS, method)

export const setDefaultPaymentMethod = (id: string) =>
  apiCall('PUT', `${METHODS}/${idInPath(id)}/default`)

export const deletePaymentMethod = (id: string) => apiCall('DELETE', `${METHODS}/${idInPath(id)}`)

export const chargeMirvakPay = (charge: Record<string, unknown>) =>
  apiCall('POST', `${COMMERCE}/pay/charge`, charge)

export interface PaymentLink {
  id: string
  url: string
  productId?: string
  amount?: number
  currency?: string
}

const LINKS = `${COMMERCE}/payment-links`

export const getSellerPaymentLinks = async (client = getMirvakApiClient()) =>
  readRows<PaymentLink>(unwrap(await client.get(LINKS)), ['id', 'url'])

export const getPaymentLink = async (id: string, client = getMirvakApiClient()) =>
  unwrap(await client.get<PaymentLink>(`${LINKS}/${idInPath(id)}`))

export const createPaymentLink = (link: {productId?: string; amount: number; currency: string}) =>
  apiCall<PaymentLink>('POST', LINKS, link)

export const deletePaymentLink = (id: string) => apiCall('DELETE', `${LINKS}/${idInPath(id)}`)

/** How far the check of a seller's identity is. */
export interface KycRecord {
  status: string
}

export const getKycStatus = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<KycRecord>(`${COMMERCE}/kyc`))

/** `url` is the page on which the seller proves who they are. */
export const startKyc = () => apiCall<{url: string}>('POST', `${COMMERCE}/kyc/start`)

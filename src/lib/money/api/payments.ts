import {flag, having, id, need, number, row, rows, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, promised, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'

interface EmailVerification {
  verified?: boolean
  email?: string | null
}

const readEmailVerification = row<EmailVerification>({verified: flag, email: text})

export const getEmailVerification = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(`${COMMERCE}/email-verification`), readEmailVerification)

export const verifyEmailCode = (proof: {code: string}) =>
  apiCall('POST', `${COMMERCE}/email-verification/verify`, proof)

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

const readSavedPaymentMethod = row<SavedPaymentMethod>({
  id: need(id),
  cardBrand: text,
  cardLast4: text,
  cardExpMonth: number,
  cardExpYear: number,
  isDefault: flag,
})

/** `clientSecret` opens the card sheet. It reaches no log and no kept cache. */
interface SetupIntent {
  clientSecret: string
  ephemeralKey?: string
  customerId?: string
  /** Where the backend wants to be told of the new card; else it hears of it by itself. */
  paymentMethodId?: string
}

const readSetupIntent = row<SetupIntent>({
  clientSecret: need(text),
  ephemeralKey: text,
  customerId: id,
  paymentMethodId: id,
})

const METHODS = `${COMMERCE}/payment-methods`

export const getSavedPaymentMethods = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(METHODS), rows(readSavedPaymentMethod))

export const createSetupIntent = () =>
  apiCall('POST', `${METHODS}/setup-intent`).then(promised(readSetupIntent))

export const savePaymentMethod = (method: {stripePaymentMethodId: string; type: 'card'}) =>
  apiCall('POST', METHODS, method)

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

const readPaymentLink = row<PaymentLink>({
  id: need(id),
  url: need(text),
  productId: id,
  amount: number,
  currency: text,
})

const LINKS = `${COMMERCE}/payment-links`

export const getSellerPaymentLinks = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(LINKS), rows(readPaymentLink))

export const getPaymentLink = async (id: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(`${LINKS}/${idInPath(id)}`), readPaymentLink)

export const createPaymentLink = (link: {productId?: string; amount: number; currency: string}) =>
  apiCall('POST', LINKS, link)

export const deletePaymentLink = (id: string) => apiCall('DELETE', `${LINKS}/${idInPath(id)}`)

/** How far the check of a seller's identity is. */
export interface KycRecord {
  status: string
}

const readKycRecord = row<KycRecord>({status: need(text)})

export const getKycStatus = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(`${COMMERCE}/kyc`), readKycRecord)

/** `url` is the page on which the seller proves who they are. */
export const startKyc = () =>
  apiCall('POST', `${COMMERCE}/kyc/start`).then(promised(having({url: need(text)})))

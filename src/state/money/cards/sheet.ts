import {useIsHere} from '@/base/useIsHere'
import {setting} from '@/env/settings'
import {isStripeAvailable, publishableKey} from '@/lib/money/card-key'
import {logger} from '@/logger'
import type {CardSheet, CardSheetAnswer, CardState} from '@/platform/card-sheet'
import {useIsInSight} from '@/state/shell/in-sight'
import {whileUnderSheet} from '@/state/under-sheet'

let loading: Promise<CardSheet | undefined> | undefined

/** The processor's sheet; nothing where it can't be had. It is loaded once. */
export function getCardSheet(): Promise<CardSheet | undefined> {
  if (!isStripeAvailable) return Promise.resolve(undefined)
  loading ??= load().catch(error => {
    logger.error('The card sheet could not be loaded', {safeMessage: String(error)})
    return undefined
  })
  return loading
}

async function load() {
  const {loadCardSheet} = await import('@/platform/card-sheet')
  return loadCardSheet({
    publishableKey,
    merchantIdentifier: setting('CARD_MERCHANT_ID'),
    urlScheme: 'mirvak',
    address: setting('CARD_PROCESSOR_URL'),
  })
}

/** The answer where no card can be taken. People read the same words in their language. */
export const NOT_CONFIGURED = 'NotConfigured'
const notConfigured: CardSheetAnswer = {
  error: {
    code: NOT_CONFIGURED,
    message: "Card payments aren't available right now. You can pay with cash on delivery instead.",
  },
}

const CLOSED = 'Canceled'
const closed: CardSheetAnswer = {error: {code: CLOSED, message: ''}}

type Steps = Omit<CardSheet, 'stateOf'>

const safeSheet: Steps = {
  initPaymentSheet: async options =>
    (await getCardSheet())?.initPaymentSheet(options) ?? notConfigured,
  presentPaymentSheet: async () => {
    const sheet = await getCardSheet()
    return sheet ? whileUnderSheet(() => sheet.presentPaymentSheet()) : notConfigured
  },
}

/**
 * The sheet's two steps, which answer on every phone. It asks for money over no other page: whoever has gone on has
 * closed it. A page with tabs of its own says whether its tab is in front.
 */
export function useSafeStripe(isInFront = true): Steps {
  const isInSight = useIsInSight()
  const isHere = useIsHere(isInSight && isInFront)
  return {
    ...safeSheet,
    presentPaymentSheet: async () => (isHere() ? safeSheet.presentPaymentSheet() : closed),
  }
}

/** For the sheet, from the backend. They reach no log and no kept cache. */
export interface CardSecrets {
  clientSecret: string
  ephemeralKey?: string
  customerId?: string
}

export interface CardFailure {
  is: 'failed'
  /** The sheet was open. */
  hasBegun: boolean
  /** It didn't answer, but broke. */
  hasThrown?: boolean
  code?: string
  message?: string
}

export type CardOutcome = {is: 'paid'} | {is: 'cancelled'} | CardFailure

/** Google Pay has no card to keep: in a sheet that only saves one, its button would fail. */
const paymentOf = (clientSecret: string) => ({
  paymentIntentClientSecret: clientSecret,
  allowsDelayedPaymentMethods: false,
  googlePay: {merchantCountryCode: 'US', testEnv: false},
})

/** Shows the sheet, for a payment or ("setup") to keep a card, and never throws. */
export async function runCardSheet(
  {initPaymentSheet, presentPaymentSheet}: Steps,
  {clientSecret, ephemeralKey, customerId}: CardSecrets,
  mode: 'payment' | 'setup' = 'payment',
): Promise<CardOutcome> {
  let hasBegun = false
  try {
    const {error} = await initPaymentSheet({
      merchantDisplayName: 'Mirvak',
      ...(mode === 'setup' ? {setupIntentClientSecret: clientSecret} : paymentOf(clientSecret)),
      ...(ephemeralKey && {customerEphemeralKeySecret: ephemeralKey}),
      ...(customerId && {customerId}),
      returnURL: 'mirvak://stripe-redirect',
      style: 'automatic',
    })
    if (error) return failed(error, hasBegun)
    hasBegun = true
    const answer = await presentPaymentSheet()
    if (!answer.error) return {is: 'paid'}
    return answer.error.code === CLOSED ? {is: 'cancelled'} : failed(answer.error, hasBegun)
  } catch (error) {
    return {...failed(error as CardFailure, hasBegun), hasThrown: true}
  }
}

/** What the processor itself says of a payment, or ("setup") of a card that is kept. */
export async function stateOfCard(
  clientSecret: string,
  mode: 'payment' | 'setup',
): Promise<CardState> {
  const sheet = await getCardSheet()
  // Nobody can have paid without it.
  if (!sheet) return 'open'
  const name = mode === 'setup' ? 'setupIntentClientSecret' : 'paymentIntentClientSecret'
  return sheet.stateOf({[name]: clientSecret}).catch(() => undefined)
}

/** Only these two of an error: the rest can hold secrets. */
function failed(
  {code, message}: Pick<CardFailure, 'code' | 'message'>,
  hasBegun: boolean,
): CardFailure {
  logger.warn('The card sheet failed', {code, safeMessage: message})
  return {is: 'failed', hasBegun, code, message}
}

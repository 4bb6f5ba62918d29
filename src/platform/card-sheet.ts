/** Whom the card processor works for. */
export interface CardProcessor {
  publishableKey: string
  merchantIdentifier: string
  /** The app's own scheme, to which the processor's pages come back. */
  urlScheme: string
  /** Where the browser's stand-in finds the processor. */
  address: string
}

/** The card sheet opens for a payment or to keep a card: one of the two secrets decides. They reach no log. */
export interface CardSheetOptions {
  merchantDisplayName: string
  paymentIntentClientSecret?: string
  setupIntentClientSecret?: string
  customerId?: string
  customerEphemeralKeySecret?: string
  allowsDelayedPaymentMethods?: boolean
  googlePay?: {merchantCountryCode: string; testEnv: boolean}
  returnURL: string
  style: 'automatic'
}

/** The codes of the phone's sheet are "Canceled", "Failed" and "Timeout". */
export interface CardSheetAnswer {
  error?: {code: string; message: string}
}

/**
 * What became of the money: it was taken, the buyer's bank may still say yes, or it surely was not taken.
 * Nothing when nobody can tell.
 */
export type CardState = 'taken' | 'asking' | 'open' | undefined

type Secret = Pick<CardSheetOptions, 'paymentIntentClientSecret' | 'setupIntentClientSecret'>

/** The processor's own sheet, in which people give their card. The app never sees it. */
export interface CardSheet {
  /** The processor knows before the backend does. */
  stateOf: (secret: Secret) => Promise<CardState>
  initPaymentSheet: (options: CardSheetOptions) => Promise<CardSheetAnswer>
  presentPaymentSheet: () => Promise<CardSheetAnswer>
}

const STATES: Record<string, CardState> = {
  Succeeded: 'taken',
  RequiresCapture: 'taken',
  Processing: 'asking',
  RequiresAction: 'asking',
  RequiresPaymentMethod: 'open',
  RequiresConfirmation: 'open',
  Canceled: 'open',
}

/** Fails where the sheet can't be had. It is large, and loaded for those who may pay by card alone. */
export async function loadCardSheet({
  publishableKey,
  merchantIdentifier,
  urlScheme,
}: CardProcessor): Promise<CardSheet> {
  const {
    initStripe,
    initPaymentSheet,
    presentPaymentSheet,
    retrievePaymentIntent,
    retrieveSetupIntent,
  } = await import('@stripe/stripe-react-native')
  await initStripe({publishableKey, merchantIdentifier, urlScheme})
  return {
    async initPaymentSheet({paymentIntentClientSecret, setupIntentClientSecret, ...options}) {
      const secret = setupIntentClientSecret
        ? {setupIntentClientSecret}
        : {paymentIntentClientSecret: paymentIntentClientSecret ?? ''}
      return initPaymentSheet({...options, ...secret})
    },
    presentPaymentSheet: () => presentPaymentSheet(),
    async stateOf({paymentIntentClientSecret = '', setupIntentClientSecret}) {
      const intent = setupIntentClientSecret
        ? (await retrieveSetupIntent(setupIntentClientSecret)).setupIntent
        : (await retrievePaymentIntent(paymentIntentClientSecret)).paymentIntent
      return STATES[intent?.status ?? '']
    },
  }
}

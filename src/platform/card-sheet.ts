/** Whom the card processor works for. */
export interface CardProcessor {
  publishableKey: string
  merchantIdentifier: string
  /** The app's own scheme, to which the processor's pages come back. */
  urlScheme: string
  /** Where the browser's stand-in finds the processor. */
  address: string
}

/** It opens for a payment or to keep a card: one of the two secrets decides. They reach no log. */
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

/** The processor's own sheet, in which people give their card. The app never sees it. */
export interface CardSheet {
  initPaymentSheet: (options: CardSheetOptions) => Promise<CardSheetAnswer>
  presentPaymentSheet: () => Promise<CardSheetAnswer>
}

/** Fails where the sheet can't be had. It is large, and loaded for those who may pay by card alone. */
export async function loadCardSheet({
  publishableKey,
  merchantIdentifier,
  urlScheme,
}: CardProcessor): Promise<CardSheet> {
  const {initStripe, initPaymentSheet, presentPaymentSheet} = await import(
    '@stripe/stripe-react-native'
  )
  await initStripe({publishableKey, merchantIdentifier, urlScheme})
  return {
    async initPaymentSheet({paymentIntentClientSecret, setupIntentClientSecret, ...options}) {
      const secret = setupIntentClientSecret
        ? {setupIntentClientSecret}
        : {paymentIntentClientSecret: paymentIntentClientSecret ?? ''}
      return initPaymentSheet({...options, ...secret})
    },
    presentPaymentSheet: () => presentPaymentSheet(),
  }
}

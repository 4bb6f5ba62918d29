import {setting} from '@/env/settings'

/** The card processor's public key. */
export const publishableKey = setting('CARD_PUBLISHABLE_KEY')

/** Whether this build has it. Without it nobody is offered to pay by card. */
export const isStripeAvailable = publishableKey.startsWith('pk_')

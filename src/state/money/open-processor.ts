import {getStripeOnboardingUrl} from '@/lib/shop/api/store'

/** Leads to the page where the card processor asks sellers who they are. Its address is a secret of the seller's. */
export async function openProcessor(openPrivately: (url: string) => Promise<void> | void) {
  await openPrivately((await getStripeOnboardingUrl()).url)
}

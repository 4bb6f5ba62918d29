import {keepIntent, lostIntentOf} from '@/state/kept-intents'

/** What led somebody there changes nothing of what they want. */
const wishOf = (purchase: object) =>
  Object.fromEntries(
    Object.entries(purchase).filter(([name]) => !/^(source|attribution.*)$/.test(name)),
  )

/** Keeps the key of an order until it is known what became of it, also when the app ends meanwhile. */
export function keepOrder(form: string) {
  const keep = keepIntent(form)
  return (purchase: object, subject?: string) => keep(wishOf(purchase), subject)
}

/** Another order of the same things whose answer was lost before the app was ended. */
export const lostOrderOf = (form: string) => (purchase: object, subject: string) =>
  lostIntentOf(form, wishOf(purchase), subject)

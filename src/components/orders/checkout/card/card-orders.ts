import {registerAccountReset} from '@/base/account-scope'
import {createOnceEach} from '@/base/once'
import {kindOf} from '@/lib/errors/kinds'
import type {CheckoutSession} from '@/lib/trade/api/types'
import {endIntent} from '@/state/kept-intents'
import type {CardFailure, CardOutcome, CardSecrets} from '@/state/money/cards/sheet'
import {keepOrder} from '../keep-order'
import {keepUnseen, payer, unseenOf} from './unseen'

export type OrderPayment =
  | {is: 'paid'; session: CheckoutSession}
  /** The buyer closed the sheet. */
  | {is: 'cancelled'}
  /**
   * `refusal` is the error of the order itself, `session` one that the phone's sheet can't take a payment for.
   * `isUnsure`: nobody could tell whether it was paid all the same.
   */
  | {
      is: 'failed'
      refusal?: unknown
      sheet?: CardFailure
      isUnsure?: boolean
      session?: CheckoutSession
    }

interface Steps {
  /** Whether the buyer agrees to what `session` says of the currency. */
  agrees: (session: CheckoutSession) => Promise<boolean>
  show: (secrets: CardSecrets) => Promise<CardOutcome>
  /** Something else that nobody saw paid turns out to be. What is wanted now comes after that. */
  tellPaid?: () => Promise<unknown>
}

interface Open<Purchase> {
  did: string
  contents: string
  purchase: Purchase
  /** Its key was used before, so that it may be an order which exists no more. */
  isAgain?: boolean
  /** Its card sheet was open, and nobody knows yet what became of it. The backend does. */
  isUnsure?: boolean
}

/**
 * Orders that are paid by card. One that is not paid yet stays open, also when its page is left: the same
 * purchase takes it up again with the same payment, so that nobody pays twice. `form` is where they come from,
 * and `thingOf` tells what is bought, wherever it goes and however many of it.
 */
export function createCardOrders<Purchase extends {requestKey?: string}>(
  form: string,
  send: (purchase: Purchase) => Promise<CheckoutSession>,
  thingOf: (purchase: Omit<Purchase, 'requestKey'>) => string,
  /** What the phone may keep of a purchase; its key is enough to ask about it. */
  keptOf: (purchase: Purchase) => Purchase = purchase => purchase,
) {
  let open: Open<Purchase> | undefined
  let isPaying = false
  registerAccountReset(`card orders: ${form}`, () => {
    open = undefined
  })
  /** The one that is open, also when the app was closed over it. */
  const current = () => {
    open ??= unseenOf<Open<Purchase>>(form)
    return open
  }
  const note = (order: Open<Purchase>, isUnsure: boolean) => {
    if (!!order.isUnsure === isUnsure) return
    order.isUnsure = isUnsure
    const purchase = keptOf(order.purchase)
    const contents = purchase === order.purchase ? order.contents : ''
    keepUnseen(order.did, form, isUnsure && {...order, purchase, contents})
  }
  const keep = keepOrder(`card ${form}`)
  const begin = (
    contents: string,
    purchase: Omit<Purchase, 'requestKey'>,
    seen: string,
  ): Open<Purchase> => {
    const {requestKey, isAgain} = keep({...purchase, seen})
    return {did: payer(), contents, purchase: {...purchase, requestKey} as Purchase, isAgain}
  }
  const forget = (order: Open<Purchase>) => {
    note(order, false)
    endIntent(order.did, order.purchase.requestKey)
    if (open === order) open = undefined
  }
  const paid = (order: Open<Purchase>, session: CheckoutSession): OrderPayment => {
    forget(order)
    return {is: 'paid', session}
  }
  const once = createOnceEach<OrderPayment>()

  /**
   * What came of a payment that nobody saw end. Nothing new begins before that is known, in cash neither.
   * It gives nothing when there is none, or when it turns out that no money was taken.
   */
  async function settle(
    isMeant = (_: Purchase): boolean => true,
  ): Promise<OrderPayment | undefined> {
    const mine = current()
    if (isPaying || !mine?.isUnsure || !isMeant(mine.purchase)) return undefined
    try {
      const session = await send(mine.purchase)
      if (session.paid) return paid(mine, session)
      // Its sheet can be open again by now.
      if (!isPaying) note(mine, false)
      return undefined
    } catch (error) {
      if (kindOf(error) !== 'refused') return {is: 'failed', refusal: error}
      note(mine, false)
      return undefined
    }
  }

  /**
   * The phone also closes the sheet when the buyer comes back from approving the payment in the bank's own app.
   * That can take a while: whatever is bought next asks once more.
   */
  async function afterClosed(order: Open<Purchase>): Promise<OrderPayment> {
    const isTheirs = () => payer() === order.did
    try {
      const session = isTheirs() ? await send(order.purchase) : undefined
      if (session?.paid) return paid(order, session)
    } catch (error) {
      // What is refused by now was never paid.
      if (isTheirs() && kindOf(error) !== 'refused') return {is: 'failed', isUnsure: true}
    }
    return {is: 'cancelled'}
  }

  async function pay(
    contents: string,
    purchase: Omit<Purchase, 'requestKey'>,
    seen: string,
    steps: Steps,
  ): Promise<OrderPayment> {
    const {agrees, show, tellPaid} = steps
    const earlier = current()
    const isSame = earlier?.contents === contents
    const before = isSame ? undefined : await settle()
    if (before?.is === 'paid' && earlier && thingOf(earlier.purchase) !== thingOf(purchase)) {
      await tellPaid?.()
      if (payer() !== earlier.did) return {is: 'cancelled'}
    } else if (before) return before
    const mine = isSame ? earlier : begin(contents, purchase, seen)
    open = mine

    let session: CheckoutSession
    try {
      session = await send(mine.purchase)
    } catch (error) {
      if (kindOf(error) !== 'refused') return {is: 'failed', refusal: error}
      forget(mine)
      // The earlier order is gone, as when the buyer paid in cash instead: this is another one.
      if (isSame || mine.isAgain) return pay(contents, purchase, seen, steps)
      return {is: 'failed', refusal: error}
    }
    if (session.paid) return paid(mine, session)
    if (session.presentment && !(await agrees(session))) return {is: 'cancelled'}
    const {clientSecret, ephemeralKey, customerId} = session
    if (!clientSecret) return {is: 'failed', session}
    note(mine, true)
    isPaying = true
    const sheet = await show({clientSecret, ephemeralKey, customerId}).finally(() => {
      isPaying = false
    })
    if (sheet.is === 'paid') return paid(mine, session)
    if (sheet.is === 'cancelled') return afterClosed(mine)

    // The money can have moved although the sheet says no.
    const after = await settle()
    return after?.is === 'paid' ? after : {is: 'failed', sheet, isUnsure: after !== undefined}
  }

  return {
    settle,
    /** The same for a purchase that begins now: what else was bought says nothing of it. */
    settleSame: (purchase: Omit<Purchase, 'requestKey'>) =>
      settle(earlier => thingOf(earlier) === thingOf(purchase)),
    /** The order stands, and is paid elsewhere: the same purchase is a new one from now on. */
    letGo: () => open && forget(open),
    /**
     * `seen` is what the page says of it beyond the purchase, such as its price: the backend keeps an order as
     * it was made, and what costs something else by now is another one.
     */
    pay(purchase: Omit<Purchase, 'requestKey'>, seen: string, steps: Steps): Promise<OrderPayment> {
      const contents = JSON.stringify([purchase, seen])
      return once(contents, () => pay(contents, purchase, seen, steps))
    },
  }
}

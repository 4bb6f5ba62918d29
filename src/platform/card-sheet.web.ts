/*
 * Shows a card form in the browser and settles it with a processor over HTTP. `initPaymentSheet`
 * has to come first: it loads the intent and keeps it, with its options, for
 * `presentPaymentSheet`, which gives a preset answer or opens the form. From there `confirm` sends
 * the card, and the reply ends the sheet, asks for the bank's step or brings the form back. A
 * processor that can't be reached becomes a "Failed" answer in both, while `stateOf` rejects.
 */
import {fetchWithin} from '@/base/fetch-within'
import type {
  CardProcessor,
  CardSheet,
  CardSheetAnswer,
  CardSheetOptions,
  CardState,
} from './card-sheet'
import {
  drawButton,
  drawChoice,
  drawField,
  drawText,
  type OutsideSheet,
  openOutsideSheet,
} from './outside-sheet'
import {preview} from './preview'

interface Intent {
  kind: 'payment' | 'setup'
  amount: number
  currency: string
  status: string
  cards: {id: string; brand: string; last4: string}[]
}

interface Confirmed {
  status: 'succeeded' | 'refused' | 'needs_step'
  message?: string
}

const answer = (code: string, message: string): CardSheetAnswer => ({error: {code, message}})
const failed = (message: string) => answer('Failed', message)
const CLOSED = answer('Canceled', 'The payment flow has been canceled')

/**
 * Without a body no request options are passed. The HTTP status isn't looked at here, so callers
 * have to check the fields they need.
 */
async function ask<T>(address: string, body?: object): Promise<T> {
  const request = body && {
    method: 'POST',
    headers: {'Content-Type': 'application/json'},
    body: JSON.stringify(body),
  }
  return fetchWithin(address, reply => reply.json() as Promise<T>, request)
}

/**
 * A status that isn't listed gives undefined, which means that nobody can tell.
 */
const STATES: Record<string, CardState> = {
  succeeded: 'taken',
  asking: 'asking',
  open: 'open',
  cancelled: 'open',
}

/** The processor's sheet as a browser can show it. It asks the processor itself, and the app nothing. */
export async function loadCardSheet({address}: CardProcessor): Promise<CardSheet> {
  if (!address) throw new Error('There is no card processor')
  let options: CardSheetOptions | undefined
  let intent: Intent | undefined
  const intentAt = ({
    paymentIntentClientSecret,
    setupIntentClientSecret,
  }: Partial<CardSheetOptions>) => {
    // A setup secret goes before a payment secret when both are given.
    const secret = setupIntentClientSecret ?? paymentIntentClientSecret ?? ''
    return `${address}/intents/${encodeURIComponent(secret)}`
  }
  return {
    async initPaymentSheet(given) {
      options = given
      // Cleared before asking, so that a failed setup can't leave the former payment ready to
      // present.
      intent = undefined
      try {
        const found = await ask<Intent>(intentAt(given))
        if (!found.kind) return failed('No such payment')
        if (found.status === 'succeeded') return failed('This payment has succeeded already')
        intent = found
        return {}
      } catch {
        return failed('The card processor can’t be reached')
      }
    },
    stateOf: async secret => STATES[(await ask<Intent>(intentAt(secret))).status],
    async presentPaymentSheet() {
      if (!intent || !options) return failed('The sheet was not set up')
      if (preview.cardSheet === 'close') return CLOSED
      if (preview.cardSheet === 'fail') return failed('The payment could not be made')
      return present(intent, options.merchantDisplayName, intentAt(options))
    },
  }
}

const HEAD = {fontSize: '20px', fontWeight: '700'}
const QUIET = {color: 'light-dark(#6B6B70, #A1A1A6)', fontSize: '13px'}
const ERROR = {color: 'light-dark(#C4160A, #FF6961)'}

function present({kind, amount, currency, cards}: Intent, merchant: string, address: string) {
  const {promise, resolve} = Promise.withResolvers<CardSheetAnswer>()
  // The amount counts whole units of the currency, not cents: 12.5 in USD makes "Pay $12.50".
  const price = new Intl.NumberFormat('en', {style: 'currency', currency}).format(amount)
  const action = kind === 'setup' ? 'Save card' : `Pay ${price}`
  let isOver = false
  /** Nobody can leave while their money is on its way. */
  let isConfirming = false
  // `end` is defined only below, so this callback must not run before `openOutsideSheet` has
  // returned.
  const sheet: OutsideSheet = openOutsideSheet(action, () => {
    if (!isConfirming) end(CLOSED)
  })
  // The first outcome counts. `isOver` is set before the sheet closes, so a call that comes back
  // from closing does nothing.
  const end = (outcome: CardSheetAnswer) => {
    if (isOver) return
    isOver = true
    sheet.close()
    resolve(outcome)
  }

  // `approved` is undefined at the first try, and JSON leaves it out; after the bank's step it is
  // true or false.
  const confirm = async (card: string, approved?: boolean) => {
    isConfirming = true
    sheet.show(drawText('Processing…', HEAD))
    try {
      const {status, message} = await ask<Confirmed>(`${address}/confirm`, {card, approved})
      if (status === 'succeeded') end({})
      else if (status === 'needs_step') showStep(card)
      else showForm(message ?? 'Your card was declined.')
    } catch {
      end(failed('The card processor can’t be reached'))
    } finally {
      // By now the next step or the form is on show, and may be closed again.
      isConfirming = false
    }
  }
  // A refusal goes to the processor too, which then decides what comes next.
  const showStep = (card: string) =>
    sheet.show(
      drawText('Your bank asks: is this you?', HEAD),
      drawButton('Approve', () => void confirm(card, true)),
      drawButton('Refuse', () => void confirm(card, false), false),
    )
  const showForm = (trouble = '') => {
    const number = drawField('Card number')
    const saved = drawChoice(
      'card',
      cards.map(({id, brand, last4}) => ({value: id, text: `${brand} •••• ${last4}`})),
    )
    const alert = drawText(trouble, ERROR)
    // Screen readers read the text out when `submit` changes it.
    alert.setAttribute('role', 'alert')
    const submit = () => {
      // A typed number goes before a saved card, and saved cards count for payments alone.
      const card = number.value.trim() || (kind === 'payment' && saved.chosen())
      if (card) void confirm(card)
      else alert.textContent = 'Your card number is incomplete.'
    }
    sheet.show(
      drawText(kind === 'setup' ? 'Add a card' : price, HEAD),
      drawText(`${merchant} · test mode: 4242 4242 4242 4242 pays`, QUIET),
      ...(kind === 'payment' ? [saved.list] : []),
      number,
      alert,
      drawButton(action, submit),
      drawButton('Close', () => end(CLOSED), false),
    )
  }
  // "close" and "fail" were answered before this; whatever else is set, other than "ask", is sent
  // as the card itself.
  if (preview.cardSheet === 'ask') showForm()
  else void confirm(preview.cardSheet)
  return promise
}

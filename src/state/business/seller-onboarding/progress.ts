import {createTyped} from '@/base/account-scope'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {
  finishOnboarding,
  type OnboardingRecord,
  type OnboardingRow,
  saveOnboarding,
} from '@/lib/business/api/seller-onboarding'
import {opensShop} from '@/state/age/dob-gate'

export const STEPS = {what: 1, name: 2, items: 3, prices: 4, money: 5, opening: 6} as const
export type Step = (typeof STEPS)[keyof typeof STEPS]

/** What somebody has answered so far. It outlives the screen. */
export interface Answers {
  step: Step
  vertical: string
  shopName: string
  /** Three fields, of which any may be empty. */
  items: readonly string[]
  /** The prices as they were typed, beside the items. */
  prices: readonly string[]
  paymentMethod: string
  /** What the backend does not know yet. */
  unsent: Partial<OnboardingRecord>
  /** The backend was given rows, which another answer must take back. */
  hasSentRows: boolean
}

const BLANK: Answers = {
  step: STEPS.what,
  vertical: '',
  shopName: '',
  items: ['', '', ''],
  prices: ['', '', ''],
  paymentMethod: 'cash',
  unsent: {},
  hasSentRows: false,
}

const answers = createTyped(() => BLANK)
export const useAnswers = () => answers.useValue()
export const answer = (change: Partial<Answers>) => answers.set(now => ({...now, ...change}))

/** With the shop open there is nothing more to answer. Else one comes back to the last question. */
export function leaveOpeningDay(isDone: boolean) {
  if (answers.get().step !== STEPS.opening) return
  if (isDone) answers.set(BLANK)
  else answer({step: STEPS.money})
}

/**
 * Tells the backend what a step has settled. A save that fails stops nobody: what it held goes along with
 * the next one.
 */
export async function saveStep(settled: OnboardingRecord) {
  const record = {...answers.get().unsent, ...settled}
  answer({unsent: record})
  try {
    await saveOnboarding(record)
    // Signed out meanwhile, these are somebody else's answers.
    if (answers.get().unsent !== record) return
    const hasSentRows = record.generatedProducts
      ? record.generatedProducts.length > 0
      : answers.get().hasSentRows
    answer({unsent: {}, hasSentRows})
  } catch {}
}

/** The rows to be kept: all of them or, as long as a name or a price is missing, none. */
export function keptRows(
  items: readonly string[],
  takes: readonly (number | null)[],
  currency: string,
): OnboardingRow[] | undefined {
  const rows = items.flatMap((item, at) => {
    const title = item.trim()
    return title ? [{title, take: takes[at] ?? 0, currency}] : []
  })
  return rows.length > 0 && rows.every(({take}) => take > 0) ? rows : undefined
}

/** Opens the shop, with everything that was answered. */
export async function openShop() {
  const {unsent} = answers.get()
  if (unsent.step !== undefined) {
    await saveOnboarding({...unsent, step: unsent.step})
    if (answers.get().unsent === unsent) answer({unsent: {}})
  }
  return opensShop(getMirvakApiClient(), () => finishOnboarding())
}

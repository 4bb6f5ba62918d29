import {having, number, orNone, row} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {COMMERCE} from '@/lib/trade/api/request'

/** Something to sell, with what the seller gets for it. */
export interface OnboardingRow {
  title: string
  take: number
  currency?: string
}

/** What a step of opening a shop has settled; `step` is the one being left. */
export interface OnboardingRecord {
  step: number
  vertical?: string
  shopName?: string
  items?: string[]
  generatedProducts?: OnboardingRow[]
  paymentMethod?: string
}

interface Count {
  made?: number
  failed?: number
}

const readCount = row<Count>({made: number, failed: number})

/** What was made as the shop opened. */
export interface Ledger {
  products?: Count
  services?: Count
}

const readLedger = row<Ledger>({products: readCount, services: readCount})

const PATH = `${COMMERCE}/onboarding`
/** The backend makes a store with all that it sells. */
const FINISH_MS = 60_000

export async function saveOnboarding(record: OnboardingRecord, client = getMirvakApiClient()) {
  unwrap(await client.put(PATH, record))
}

export async function finishOnboarding(client = getMirvakApiClient()) {
  return (
    unwrap(
      await client.postLong(`${PATH}/finish`, {}, FINISH_MS),
      orNone(having({ledger: readLedger})),
    ) ?? {}
  )
}

import {readWire} from '@/lib/api/mirvak/wire'
import {ownerNow} from '@/state/session/current-account'
import {account} from '@/storage'
import {isInDoubt, type OpenOrder} from './card-order'

/**
 * Orders whose card sheet was open, by the form they come from: the phone may end the app while people
 * pay. They stay on the phone until the backend has told what became of them.
 */
const pathOf = (did: string) => [did, 'unseenPayments']

export const hasUnseen = () => account.get(pathOf(ownerNow())) !== undefined

/** Earlier versions of the app wrote two flags in place of the stage. */
type Kept<Purchase> = OpenOrder<Purchase> & {isThanked?: boolean}

/** The order of a form over whose payment the app was closed. */
export function keptOrder<Purchase>(form: string): OpenOrder<Purchase> | undefined {
  const kept = account.get(pathOf(ownerNow()), readWire)?.[form] as Kept<Purchase> | undefined
  return kept && {...kept, stage: kept.stage ?? (kept.isThanked ? 'thanked' : 'unsure')}
}

/** Follows an order from one stage to the next; `order` is missing once it is over. `keptOf` leaves out what is private. */
export function keepStage<Purchase>(
  form: string,
  before: OpenOrder<Purchase>,
  order: OpenOrder<Purchase> | undefined,
  keptOf: (purchase: Purchase) => Purchase,
) {
  const open = isInDoubt(order) ? order : undefined
  if (open?.stage === (isInDoubt(before) ? before.stage : undefined)) return
  const path = pathOf(before.did)
  const {[form]: _, ...others} = account.get(path, readWire) ?? {}
  const purchase = open && keptOf(open.purchase)
  const contents = purchase === open?.purchase ? open?.contents : ''
  const kept = open ? {...others, [form]: {...open, purchase, contents}} : others
  account.set(path, Object.keys(kept).length ? kept : undefined)
}

import {readWire} from '@/lib/api/mirvak/wire'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'

/**
 * Orders whose card sheet was open, by the form they come from: the phone may end the app while people
 * pay. They stay on the phone until the backend has told what became of them.
 */
const pathOf = (did: string) => [did, 'unseenPayments']
export const payer = () => currentAccount.get()?.did ?? 'pwi'

export const hasUnseen = () => account.get(pathOf(payer())) !== undefined

export const unseenOf = <Order>(form: string) =>
  account.get(pathOf(payer()), readWire)?.[form] as Order | undefined

export function keepUnseen(did: string, form: string, order: unknown) {
  const {[form]: _, ...others} = account.get(pathOf(did), readWire) ?? {}
  const kept = order ? {...others, [form]: order} : others
  account.set(pathOf(did), Object.keys(kept).length ? kept : undefined)
}

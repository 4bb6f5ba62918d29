import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {Stay} from '@/lib/stays/stay'

/** The stay that somebody has taken and not booked yet. */
export const pickedStay = createStore<Stay | undefined>(undefined)

registerAccountReset('picked stay', () => pickedStay.set(undefined))

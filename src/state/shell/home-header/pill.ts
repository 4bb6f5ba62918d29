import {makeMutable} from 'react-native-reanimated'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** 0 while the home pill is merged into its door, and 1 for the door then. */
export const pillShown = makeMutable(1)
export const doorOpen = makeMutable(0)

const present = createStore(false)
const label = createStore<string | null>(null)
const mergeLabel = createStore<string | null>(null)
let merged = false

export function driveMerge(merge: boolean) {
  if (merge === merged) return
  merged = merge
  if (!merge) mergeLabel.set(null)
  pillShown.set(merge ? 0 : 1)
  doorOpen.set(merge ? 1 : 0)
}

export const setPillPresent = (flag: boolean) => present.set(flag)
export const pillPresent = present.get
export const usePillPresent = () => present.useValue()
export const setPillLabel = (text: string | null) => label.set(text)
export const usePillLabel = () => label.useValue()
/** What the door says while the pill is merged into it. */
export const setMergeLabel = (text: string | null) => mergeLabel.set(text)
export const useMergeLabel = () => mergeLabel.useValue()

registerAccountReset('home pill', () => {
  driveMerge(false)
  setPillLabel(null)
})

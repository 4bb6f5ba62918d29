/** For a pill that merges into Home's door. */
import {makeMutable} from 'react-native-reanimated'
import {createStore} from '@/base/store'

export const pillShown = makeMutable(1)
export const doorOpen = makeMutable(0)

const merged = createStore(false)
const present = createStore(false)
const pillLabel = createStore<string | null>(null)
const mergeLabel = createStore<string | null>(null)

export const setPillPresent = (isPresent: boolean) => present.set(isPresent)
export const pillPresent = present.get
export const usePillPresent = () => present.useValue()

export const setPillLabel = (text: string | null) => pillLabel.set(text)
export const usePillLabel = () => pillLabel.useValue()

/** What the door says while the pill is in it. */
export const setMergeLabel = (text: string | null) => mergeLabel.set(text)
export const useMergeLabel = () => mergeLabel.useValue()

export function driveMerge(merge: boolean) {
  if (merge === merged.get()) return
  merged.set(merge)
  if (!merge) mergeLabel.set(null)
  pillShown.set(merge ? 0 : 1)
  doorOpen.set(merge ? 1 : 0)
}

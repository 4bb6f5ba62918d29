import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createStore, useStore} from '@/base/store'
import type {AvailabilityRule, RuleInput, SavedRule} from '@/lib/bookings/api/resources/hours'
import type {Times} from '@/lib/bookings/hours'
import {AbortError} from '@/lib/errors/kinds'
import {textOf} from '@/lib/errors/texts'
import {useSession} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import * as Toast from '@/state/shell/toasts'
import {type Change, isComing, NO_CHANGES, newRange, openChanges, shownRules} from './changes'
import {createOrder} from './order'

/** Where hours are kept: those of a store, or of somebody who works there. */
export interface HoursKeeper {
  rules: AvailabilityRule[] | undefined
  /** When that list came. */
  listedAt: number
  refetch: () => Promise<unknown>
  create: (rule: RuleInput) => Promise<SavedRule>
  remove: (id: string) => Promise<unknown>
}

/**
 * Every tap is sent at once and shows at once. What the server refuses is told, and the hours stand as
 * they did.
 */
export function useHoursChanges({rules, listedAt, refetch, create, remove}: HoursKeeper) {
  const {t} = useLingui()
  const [changes] = useState(() => createStore(NO_CHANGES))
  const [inOrder] = useState(createOrder)
  const asked = useStore(changes)
  const shown = rules && shownRules(rules, asked, listedAt)

  const standing = (id: string) => changes.get().standing.get(id)
  const stand = (id: string, rule: AvailabilityRule | null) =>
    changes.set(({list, standing}) => ({list, standing: new Map(standing).set(id, rule)}))

  /** `work` tells what came of it, or nothing where all is as before. */
  const ask = (
    range: Pick<AvailabilityRule, 'id' | 'weekday'>,
    change: Change,
    work: () => Promise<Change | undefined>,
  ) => {
    changes.set(({list, standing}) => ({
      list: [...openChanges(list, listedAt), change],
      standing,
    }))
    inOrder(range, change.coming.length > 0, async () => {
      const done = isSameAccount() ? await work() : undefined
      const after = done ? [{...done, doneAt: Date.now()}] : []
      changes.set(({list, standing}) => ({
        list: list.flatMap(one => (one === change ? after : [one])),
        standing,
      }))
      // After a failure nobody knows what had been done by then.
      if (done !== change && isSameAccount()) void refetch()
    })
  }

  /** What one account asked for must never reach another's store. */
  const did = useSession().currentAccount?.did
  const isSameAccount = () => currentAccount.get()?.did === did

  const save = async (id: string, {weekday}: Pick<AvailabilityRule, 'weekday'>, times: Times) => {
    if (!isSameAccount()) throw new AbortError()
    const {startTime, endTime} = times
    const {rule, warning} = await create({ruleType: 'weekly', weekday, startTime, endTime})
    stand(id, rule)
    if (warning?.message) Toast.show(warning.message, {type: 'warning'})
  }

  const onAdd = (weekday: number, startTime: string, endTime: string) => {
    const range = newRange(weekday, {startTime, endTime})
    const change = {gone: [], coming: [range]}
    ask(range, change, async () => {
      try {
        await save(range.id, range, range)
        return change
      } catch (error) {
        stand(range.id, null)
        Toast.showError(error, textOf(error, t`These hours could not be added.`))
      }
    })
  }

  const onDelete = (id: string) => {
    const change = {gone: [id], coming: []}
    ask({id, weekday: shown?.find(one => one.id === id)?.weekday ?? null}, change, async () => {
      const rule = standing(id)
      if (rule === null) return
      try {
        await remove(rule?.id ?? id)
        return change
      } catch (error) {
        Toast.showError(error, t`These hours could not be removed.`)
      }
    })
  }

  const onEdit = (range: AvailabilityRule, next: Times) => {
    const {id} = range
    // A phone keeps the cursor in a field while something else is tapped: what was typed comes with the row's end.
    const last = changes
      .get()
      .list.findLast(({gone, coming}) => gone.includes(id) || coming.some(one => one.id === id))
    if (last?.gone.includes(id)) return
    if (!changes.get().standing.has(id) && !isComing(id)) stand(id, range)
    const change = {gone: [], coming: [{...range, ...next}]}
    const failed = t`These hours could not be changed.`
    ask(range, change, async () => {
      const before = standing(id)
      if (!before) return
      try {
        await remove(before.id)
      } catch (error) {
        Toast.showError(error, failed)
        return
      }
      try {
        await save(id, range, next)
        return change
      } catch (error) {
        if (!isSameAccount()) return
        const back = await putBack(id, before)
        if (back) Toast.showError(error, textOf(error, failed))
        return back ?? {gone: [id], coming: []}
      }
    })
  }

  /** The old hours are gone by the time the new ones are refused. */
  const putBack = async (id: string, before: AvailabilityRule): Promise<Change | undefined> => {
    try {
      await save(id, before, before)
      return {gone: [], coming: [{...before, id}]}
    } catch {
      stand(id, null)
      const text = t`Neither the new hours nor the old ones could be saved. Please add them again.`
      Toast.show(text, {type: 'error'})
    }
  }

  return {rules: shown, onAdd, onDelete, onEdit}
}

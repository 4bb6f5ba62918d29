import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {backendNow} from '@/lib/api/mirvak/clock'
import {isCancelledError, kindOf} from '@/lib/errors/kinds'
import {settleWithin} from '@/platform/settle'
import {keepIntent} from '@/state/kept-intents'
import {type Refreshed, refresh} from './hooks'

interface Seen {
  /**
   * How much there was when the form was opened, or when that was. Whoever sees that a change has arrived, although its answer
   * was lost, and writes the same again, means another one.
   */
  seen?: number
}

/** An answer that was lost is asked for once more: the backend makes no second change of it. */
export const surely =
  <Input extends object, T>(change: (input: Input) => Promise<T>) =>
  async (told: Input & Seen): Promise<T> => {
    const input = {...told}
    delete input.seen
    try {
      return await change(input)
    } catch (error) {
      if (kindOf(error) !== 'offline') throw error
      return change(input)
    }
  }

/** For what was deleted: whether it can't be read any more. Another failure doesn't tell. */
export const isGone = (read: Promise<unknown>) =>
  read.then(
    () => false,
    error => error instanceof MirvakApiError && error.status === 404,
  )

/** Whoever pressed has been waiting already. */
export const LOOKS_FOR_MS = 4000

/**
 * For what must not be done twice. The answer to a change can get lost; the next try would then be refused
 * because the first one was heard, or do it once more. So `isDone` looks after each failure, and again
 * before the try that follows one. What it finds done is a success.
 */
export function useSureChange(refreshed: Refreshed) {
  const queryClient = useQueryClient()
  const isInDoubt = useRef(false)
  return async (
    change: () => Promise<unknown>,
    isDone: () => Promise<boolean>,
    wasSent = false,
  ) => {
    const look = () => settleWithin(LOOKS_FOR_MS, isDone(), false)
    let failure: unknown
    const wasDone = (isInDoubt.current || wasSent) && (await look())
    isInDoubt.current = false
    if (!wasDone) {
      try {
        await change()
        return
      } catch (error) {
        // Others have the phone: what they can see tells nothing of it.
        if (isCancelledError(error)) throw error
        failure = error
        isInDoubt.current = !(await look())
      }
    }
    // Done or refused: what is on the screen is old.
    void refresh(queryClient, refreshed)
    if (isInDoubt.current) throw failure
  }
}

interface Change<Variables, Data> {
  mutateAsync: (variables: Variables) => Promise<Data>
  isPending: boolean
}

/**
 * A change that brings its own look whether it was made all the same: `useSure…Mutation` in a feature's queries.
 * Views call it like any other change. It gives the answer, or nothing where that was lost and the look found it made.
 */
export function useSureMutation<Variables, Data>(
  {mutateAsync, isPending}: Change<Variables, Data>,
  isDone: (variables: Variables) => Promise<boolean>,
  refreshed: Refreshed,
) {
  const makeSure = useSureChange(refreshed)
  return {
    isPending,
    async mutateAsync(variables: Variables): Promise<Data | undefined> {
      let answer: Data | undefined
      const change = async () => {
        answer = await mutateAsync(variables)
      }
      await makeSure(change, () => isDone(variables))
      return answer
    },
  }
}

/**
 * The same for a form that makes something, and waits for its writer when others take their turn or the app ends. What
 * it had sent by then may stand: where the same goes out again, `isMade` looks first, and hears since when it may be there.
 */
export function useSureCreation<Variables extends object, Data>(
  form: string,
  {mutateAsync, isPending}: Change<Variables, Data>,
  isMade: (variables: Variables, sentAt?: number) => Promise<boolean>,
  refreshed: Refreshed,
) {
  const makeSure = useSureChange(refreshed)
  const [openedAt] = useState(backendNow)
  return {
    isPending,
    async mutateAsync(variables: Variables): Promise<Data | undefined> {
      const {since, isAgain, end} = keepIntent(form)(variables)
      const sentAt = isAgain && since < openedAt ? since : undefined
      let answer: Data | undefined
      const change = async () => {
        answer = await mutateAsync(variables)
      }
      try {
        await makeSure(change, () => isMade(variables, sentAt), sentAt !== undefined)
      } catch (error) {
        if (kindOf(error) === 'refused') end()
        throw error
      }
      end()
      return answer
    },
  }
}

/**
 * Which rows of a list are new since the form was opened that makes one: it was made by the form, though its answer was
 * lost. Without the list as it was, none counts as new. Where an earlier form had `sentAt` a moment sent the same, any may be.
 * A form that stays open tells how many it has `made`: it begins anew with each.
 */
export function useNewSince(list: readonly {id: string}[] | undefined, made = 0) {
  const [before, setBefore] = useState({list, made})
  // It can come while somebody still fills in the form.
  if ((!before.list && list) || before.made !== made) setBefore({list, made})
  return ({id}: {id: string}, sentAt?: number) =>
    sentAt !== undefined || (!!before.list && !before.list.some(one => one.id === id))
}

import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {backendNow} from '@/lib/api/mirvak/clock'
import {isMissing, orGone} from '@/lib/api/mirvak/missing'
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

/** The same for what is taken away: a second try that finds nothing to take tells that it is done. */
export const surelyGone =
  <Input>(remove: (input: Input) => Promise<unknown>) =>
  async (input: Input) => {
    try {
      await remove(input)
    } catch (error) {
      if (kindOf(error) !== 'offline') throw error
      await orGone(remove(input))
    }
  }

/** For what was deleted: whether it can't be read any more. Another failure doesn't tell. */
export const isGone = (read: Promise<unknown>) => read.then(() => false, isMissing)

/** Whoever pressed has been waiting already. */
export const LOOKS_FOR_MS = 4000

/** For what is made: whatever fails, `find` gives what stands all the same. */
export async function surelyMade<Made, Found>(
  make: () => Promise<Made>,
  find: () => Promise<Found | undefined>,
): Promise<Made | Found> {
  try {
    return await make()
  } catch (error) {
    // Others have the phone: what they can see tells nothing of it.
    if (isCancelledError(error)) throw error
    const found = await settleWithin(LOOKS_FOR_MS, find(), undefined)
    if (!found) throw error
    return found
  }
}

/**
 * For what must not be done twice. The answer to a change can get lost; the next try would then be refused
 * because the first one was heard, or do it once more. So `isDone` looks after each failure, and again
 * before the try that follows one. What it finds done is a success.
 */
export function useSureChange(refreshed: Refreshed) {
  const queryClient = useQueryClient()
  const isInDoubt = useRef(false)
  return async (change: () => Promise<unknown>, isDone: () => Promise<boolean>) => {
    const look = () => settleWithin(LOOKS_FOR_MS, isDone(), false)
    let failure: unknown
    const wasDone = isInDoubt.current && (await look())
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
 * The look compares all that people can correct before they try again.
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

const STANDS = 'STANDS'

/**
 * For `correct`, where what was made first can't be changed: the words tell that it stands. Whoever presses again means
 * another one.
 */
export const stands = (words: string) => new MirvakApiError(words, 409, STANDS)

export const isStanding = (error: unknown) =>
  error instanceof MirvakApiError && error.code === STANDS

const GONE = Symbol('gone')

/** For `correct`, where a thing gets other contents only by being made anew: once it is gone, the wish goes out like a first one. */
export const anew =
  <Made>(remove: (made: Made) => Promise<unknown>) =>
  async (made: Made): Promise<typeof GONE> => {
    await orGone(surelyGone(remove)(made))
    return GONE
  }

interface Sent<Variables, Made> {
  wish: Variables
  /** The same wish has the same. */
  requestKey: string
  /** Where an earlier form sent it. */
  sentAt?: number
  /** What stands of it, once that is known. */
  made?: Made
  end: () => void
}

/**
 * For a form that makes something. What it sent may stand although the answer was lost, and be corrected by the next try: that
 * asks `find` for it first, and `correct` gives it its new contents, and answers with what stands then, unless that is the
 * same record. Null: another wish is another thing, as with payouts. It stands in the form itself, and begins anew with it; a
 * page that outlives its form calls `beginAnew`. Where the app ended meanwhile and the same goes out again, `find` hears since
 * when it may be there.
 */
export function useSureCreation<Variables extends object, Data, Made>(
  form: string,
  {mutateAsync, isPending}: Change<Variables, Data>,
  find: (sent: Variables, sentAt?: number) => Promise<Made | undefined>,
  // biome-ignore lint/suspicious/noConfusingVoidType: most have nothing to answer
  correct: ((made: Made, wish: Variables) => Promise<Made | typeof GONE | void>) | null,
  refreshed: Refreshed,
) {
  const queryClient = useQueryClient()
  const [openedAt, setOpenedAt] = useState(backendNow)
  const last = useRef<Sent<Variables, Made>>(undefined)

  const forget = () => {
    last.current?.end()
    last.current = undefined
  }

  const look = (sent: Sent<Variables, Made>) =>
    find(sent.wish, sent.sentAt)
      // Who may make things need not be allowed to list them.
      .catch(error => {
        if (kindOf(error) !== 'refused') throw error
        return undefined
      })
      .then(made => (sent.made = made))
      // Made or refused: what is on the screen is old.
      .finally(() => void refresh(queryClient, refreshed))

  const make = async (wish: Variables): Promise<Data | Made> => {
    const {requestKey, since, isAgain, end} = keepIntent(form)(wish)
    const sentAt = isAgain && since < openedAt ? since : undefined
    const isSame = last.current?.requestKey === requestKey
    const before = isSame || correct ? last.current : undefined
    const now: Sent<Variables, Made> = {
      wish,
      requestKey,
      sentAt,
      end() {
        before?.end()
        end()
      },
    }
    const first = before ?? (sentAt === undefined ? undefined : now)
    last.current = first
    // Where that gets no answer, nothing is sent: nobody knows whether it is to be made or corrected.
    const made = first && (first.made ?? (await look(first)))
    if (made) {
      if (first.requestKey === requestKey) return made
      end()
      // From here on either may stand.
      first.requestKey = ''
      try {
        const now = await correct?.(made, wish)
        if (now !== GONE) {
          first.made = now ?? made
          return first.made
        }
      } catch (error) {
        // Taken away meanwhile, it can't be corrected, either.
        if (isStanding(error) || isMissing(error)) forget()
        throw error
      }
      forget()
      return make(wish)
    }
    last.current = now
    try {
      return await surelyMade(
        () => mutateAsync(wish),
        () => look(now),
      )
    } catch (error) {
      if (kindOf(error) === 'refused') forget()
      throw error
    }
  }
  return {
    isPending,
    beginAnew() {
      last.current = undefined
      setOpenedAt(backendNow())
    },
    /** Gives the answer, or what the look found. */
    async mutateAsync(wish: Variables): Promise<Data | Made> {
      const made = await make(wish)
      forget()
      return made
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

import {useState} from 'react'
import {createOnce} from '@/base/once'
import {registerAccountReset} from './account-scope'
import {createStore} from './store'
import {useIsHere} from './useIsHere'

type Act = () => Promise<unknown>

/** What is being sent, by name, with a mark of the press that sends it. */
const onItsWay = createStore<ReadonlyMap<string, symbol>>(new Map())
registerAccountReset('presses', () => onItsWay.set(new Map()))

/** Whether a press of that name waits for its answer, on whatever page it was. */
export const useIsOnItsWay = (of = '') => onItsWay.useValue(all => all.has(of))

/** Gives what `act` gives, or nothing while another one of that name runs. */
export async function asOne<T>(of: string, act: () => Promise<T>): Promise<T | undefined> {
  if (onItsWay.get().has(of)) return
  const mine = Symbol(of)
  onItsWay.set(all => new Map(all).set(of, mine))
  try {
    return await act()
  } finally {
    // After a change of account, another one may have the name.
    onItsWay.set(all =>
      all.get(of) === mine ? new Map([...all].filter(([key]) => key !== of)) : all,
    )
  }
}

interface Options {
  /** What is sent, such as `booking ID`: every page with that name is busy until the answer. */
  of?: string
  rests?: number
}

/**
 * For a press that orders or pays: while one runs, a second press joins it, whether the button was drawn
 * anew by then or not. `act` tells people itself when it fails. Once it gives `PLACED`, the button has done
 * its work: a late tap on a page that is leaving orders nothing more.
 *
 * `then` follows on that: it closes the sheet, or goes back. It is left out once the view has gone, since it
 * would close what took its place.
 *
 * Where another act takes the place of the one that is done, or the form closes, the button `rests` so many
 * milliseconds: a second tap that was meant for the last one does nothing.
 */
export function useOnce({of, rests = 0}: Options = {}) {
  const [isBusy, setBusy] = useState(false)
  const isOnItsWay = useIsOnItsWay(of)
  const isHere = useIsHere()
  const [once] = useState(() => createPress(setBusy, rests))
  return {
    isBusy: isBusy || isOnItsWay,
    once: (act: Act, then?: () => void) =>
      void once(of ? () => asOne(of, act) : act, () => isHere() && then?.()),
  }
}

function createPress(setBusy: (isBusy: boolean) => void, rests: number) {
  let isOver = false
  let endedAt = Number.NEGATIVE_INFINITY
  return createOnce(async (act: Act, then: () => void) => {
    if (isOver || performance.now() - endedAt < rests) return
    setBusy(true)
    try {
      isOver = (await act()) === PLACED
    } finally {
      endedAt = performance.now()
      if (!isOver) setBusy(false)
    }
    if (isOver) then()
  })
}

export const PLACED = 'placed'

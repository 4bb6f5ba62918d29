import {useState} from 'react'
import {createOnce} from '@/base/once'

type Act = () => Promise<unknown>

/**
 * For a press that orders or pays: while one runs, a second press joins it, whether the button was drawn
 * anew by then or not. `act` tells people itself when it fails. Once it gives `PLACED`, the button has done
 * its work: a late tap on a page that is leaving orders nothing more.
 *
 * Where another act takes the place of the one that is done, or the form closes, the button `rests` so many
 * milliseconds: a second tap that was meant for the last one does nothing.
 */
export function useOnce({rests = 0} = {}) {
  const [isBusy, setBusy] = useState(false)
  const [once] = useState(() => createPress(setBusy, rests))
  return {isBusy, once: (act: Act) => void once(act)}
}

function createPress(setBusy: (isBusy: boolean) => void, rests: number) {
  let isOver = false
  let endedAt = Number.NEGATIVE_INFINITY
  return createOnce(async (act: Act) => {
    if (isOver || performance.now() - endedAt < rests) return
    setBusy(true)
    try {
      isOver = (await act()) === PLACED
    } finally {
      endedAt = performance.now()
      if (!isOver) setBusy(false)
    }
  })
}

export const PLACED = 'placed'

import {useState} from 'react'
import {createOnce} from '@/base/once'

type Act = () => Promise<unknown>

/**
 * For a press that orders or pays: while one runs, a second press joins it, whether the button was drawn
 * anew by then or not. `act` tells people itself when it fails. Once it gives `PLACED`, the button has done
 * its work: a late tap on a page that is leaving orders nothing more.
 */
export function useOnce() {
  const [isBusy, setBusy] = useState(false)
  const [once] = useState(() => {
    let isOver = false
    return createOnce(async (act: Act) => {
      if (isOver) return
      setBusy(true)
      try {
        isOver = (await act()) === PLACED
      } finally {
        if (!isOver) setBusy(false)
      }
    })
  })
  return {isBusy, once: (act: Act) => void once(act)}
}

export const PLACED = 'placed'

import {useState} from 'react'
import {createSerial} from '@/base/serial'

/** What somebody has asked for shows at once, and goes back when it is refused. */
export function useAsked<Values extends object>(now: Values) {
  const [asked, setAsked] = useState<Partial<Values>>({})
  // Sent side by side, the first of two wishes could arrive last and stay.
  const [inTurn] = useState(createSerial)
  const shown = {...now, ...asked}
  async function ask(change: Partial<Values>, save: () => Promise<unknown>) {
    setAsked(before => ({...before, ...change}))
    try {
      await inTurn('', save)
    } catch (error) {
      // Another wish for the same may have come since: it stays.
      setAsked(latest => {
        const left = {...latest}
        for (const key of Object.keys(change) as (keyof Values)[]) {
          if (left[key] === change[key]) delete left[key]
        }
        return left
      })
      throw error
    }
  }
  return {shown, ask}
}

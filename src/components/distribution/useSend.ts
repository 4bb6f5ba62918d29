import {useState} from 'react'
import {useOnce} from '@/components/controls/useOnce'
import {useIsHere} from '@/components/useIsHere'
import {failureText} from '@/lib/distribution/failure'

interface Sending {
  act: () => Promise<unknown>
  /** Where the failure has no words of its own. */
  failed: string
  /** Is left out when the page was closed meanwhile. */
  done?: () => unknown
}

/** Sends one change at a time. Why it failed stands in `error` until the next one. */
export function useSend() {
  const {isBusy, once} = useOnce()
  const [error, setError] = useState<string>()
  const isHere = useIsHere()
  const send = ({act, failed, done}: Sending) =>
    once(async () => {
      setError(undefined)
      try {
        await act()
      } catch (failure) {
        return setError(failureText(failure, failed))
      }
      return isHere() ? done?.() : undefined
    })
  return {isBusy, error, setError, send}
}

import {useState} from 'react'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {failureText, isGone} from '@/lib/distribution/failure'
import * as Toast from '@/state/shell/toasts'
import {useIsOwnAnswer} from './useIsOwnAnswer'

interface Sending {
  act: () => Promise<unknown>
  /** Where the failure has no words of its own. */
  failed: string
  /** Is left out when the page was closed meanwhile. */
  done?: () => unknown
  /** In place of `done` where what was to go is gone already. Without it that is a failure like others. */
  gone?: () => unknown
}

/** Sends one change at a time. Why it failed stands in `error` until the next one; who has left hears it. */
export function useSend() {
  const {isBusy, once} = useOnce()
  const [error, setError] = useState<string>()
  const isHere = useIsHere()
  const isOwn = useIsOwnAnswer()
  const send = ({act, failed, done, gone}: Sending) =>
    once(async () => {
      setError(undefined)
      let end = done
      try {
        await act()
      } catch (failure) {
        if (!gone || !isGone(failure)) {
          const why = failureText(failure, failed)
          if (isHere()) setError(why)
          else if (isOwn()) Toast.showError(failure, why)
          return
        }
        end = gone
      }
      return isHere() ? end?.() : undefined
    })
  return {isBusy, error, setError, send}
}

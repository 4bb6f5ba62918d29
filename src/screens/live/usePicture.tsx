import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {useStable} from '@/base/useStable'
import * as Toast from '@/components/Toast'
import {Ready} from '@/components/Toast/useOpensLate'
import {isCancelledError} from '@/lib/errors/kinds'
import type {LiveSession} from '@/state/live/session/useLiveSession'

/**
 * What a live plays takes the picture's place, and gives it back where there was one: a game is played by voice alone. It
 * goes by the live itself, as the answer to either change can get lost. Gives what opens a camera that did not open.
 */
export function usePicture(
  {closeCamera, openCamera}: Pick<LiveSession, 'closeCamera' | 'openCamera'>,
  wanted: 'open' | 'closed' | undefined,
) {
  const {t} = useLingui()
  const [isOff, setOff] = useState(false)
  const open = useStable(() => {
    // "Try again" can stand there when the next game has begun.
    if (wanted !== 'open') return
    const opened = openCamera().then(() => setOff(false))
    opened.catch(error => {
      if (isCancelledError(error)) return
      setOff(true)
      const words = t`Your camera could not be turned on.`
      Toast.show(<Ready words={words} action={t`Try again`} onPress={open} />, {
        type: 'error',
        duration: 10_000,
      })
    })
  })
  const close = useStable(closeCamera)
  useEffect(() => {
    if (wanted === 'closed') close()
    else if (wanted) open()
  }, [wanted, open, close])
  return isOff && wanted === 'open' ? open : undefined
}

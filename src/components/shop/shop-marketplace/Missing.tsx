import {Trans, useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef} from 'react'
import {LoadError} from '@/components/List/LoadError'
import * as Toast from '@/components/Toast'
import {useIsInFront} from '@/state/shell/navigation/in-front'

const LONG_MS = 8000

interface Props {
  onRetry: () => void
}

/** Below the grid: a part of it is missing. */
export function Missing({onRetry}: Props) {
  const {t} = useLingui()
  return (
    <LoadError variant="row" sentence={t`Some things could not be loaded.`} onRetry={onRetry} />
  )
}

interface Shown {
  /** Everything has come. */
  isWhole: boolean
  isSearch: boolean
}

/**
 * Whoever stands far above that row hears of it, too: once until everything is there again, or until they have
 * tried again. Nothing that they are about to press moves.
 */
export function useToldOfMissing(retry: (() => void) | undefined, {isWhole, isSearch}: Shown) {
  const isTold = useRef(false)
  const again = useEffectEvent(() => {
    isTold.current = false
    retry?.()
  })
  const isInFront = useIsInFront()
  const isDue = Boolean(retry) && !isSearch && isInFront
  useEffect(() => {
    if (isWhole) isTold.current = false
    if (!isDue || isTold.current) return
    isTold.current = true
    Toast.show(<Told onRetry={() => again()} />, {type: 'error', duration: LONG_MS})
  }, [isDue, isWhole])
}

function Told({onRetry}: Props) {
  const {t} = useLingui()
  return (
    <Toast.Outer>
      <Toast.Icon />
      <Toast.Text>{t`Some things could not be loaded.`}</Toast.Text>
      <Toast.Action label={t`Try again`} onPress={onRetry}>
        <Trans>Try again</Trans>
      </Toast.Action>
    </Toast.Outer>
  )
}

import {Trans, useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {LoadError} from '@/components/List/LoadError'
import * as Toast from '@/components/Toast'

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

/** Whoever stands far above that row hears of it, too. Nothing that they are about to press moves. */
export function useToldOfMissing(retry: (() => void) | undefined) {
  const again = useEffectEvent(() => retry?.())
  const isMissing = Boolean(retry)
  useEffect(() => {
    if (!isMissing) return
    Toast.show(<Told onRetry={() => again()} />, {type: 'error', duration: LONG_MS})
  }, [isMissing])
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

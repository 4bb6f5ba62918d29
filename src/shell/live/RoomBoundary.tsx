import {type ReactNode, useEffect, useEffectEvent, useState} from 'react'
import {ErrorBoundary} from '@/components/ErrorBoundary/ErrorBoundary'
import {setLiveMinimized} from '@/state/live/active'

interface Props {
  /** Each live begins with a whole room. */
  of: string | number
  /** Stands in the room's place, and can try it anew. */
  small: (retry: () => void) => ReactNode
  /** The live is over, and has no room that would leave. */
  onGone: () => void
  children: ReactNode
}

/** Whoever is heard and seen has what ends it, also where the room fails to draw. */
export function RoomBoundary({of, small, onGone, children}: Props) {
  const [tries, setTries] = useState(0)
  return (
    <ErrorBoundary
      key={`${of} ${tries}`}
      renderError={() => <Small onGone={onGone}>{small(() => setTries(tries + 1))}</Small>}
    >
      {children}
    </ErrorBoundary>
  )
}

function Small({onGone, children}: Pick<Props, 'onGone' | 'children'>) {
  useEffect(() => setLiveMinimized(true), [])
  const isOver = !children
  const leave = useEffectEvent(onGone)
  useEffect(() => {
    if (isOver) leave()
  }, [isOver])
  return children
}

import {type ReactNode, useEffect, useState} from 'react'
import {ErrorBoundary} from '@/components/ErrorBoundary/ErrorBoundary'
import {setLiveMinimized} from '@/state/live/active'

interface Props {
  /** Each live begins with a whole room. */
  of: string | number
  /** Stands in the room's place, and can try it anew. */
  small: (retry: () => void) => ReactNode
  children: ReactNode
}

/** Whoever is heard and seen has what ends it, also where the room fails to draw. */
export function RoomBoundary({of, small, children}: Props) {
  const [tries, setTries] = useState(0)
  return (
    <ErrorBoundary
      key={`${of} ${tries}`}
      renderError={() => <Small>{small(() => setTries(tries + 1))}</Small>}
    >
      {children}
    </ErrorBoundary>
  )
}

function Small({children}: {children: ReactNode}) {
  useEffect(() => setLiveMinimized(true), [])
  return children
}

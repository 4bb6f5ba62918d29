import {type ReactNode, useEffect, useRef, useState} from 'react'
import {Dimensions, type HostInstance, View} from 'react-native'

/** So long after a row was drawn it may still grow in sight; later people are reading it. */
const SETTLES_MS = 800

interface Props {
  /** When the answer came that the bar shows; 0 where it may come at any time. */
  answeredAt: number
  /** The bar; nothing for a post that offers nothing. */
  children: ReactNode
}

/** What a row of a feed offers. It is drawn with its row, and moves nobody's text when its answer comes late. */
export function BarInTime({answeredAt, children}: Props) {
  const [drawnAt] = useState(Date.now)
  const [isThere, setIsThere] = useState(false)
  if (!children) return null
  const isLate = answeredAt > drawnAt + SETTLES_MS
  if (isLate && !isThere) return <LatePlace onBelowSight={() => setIsThere(true)} />
  // What stands there stays when newer news of it comes.
  if (!isThere) setIsThere(true)
  return children
}

/** Where the bar of a late answer would stand. Below what is in sight, a row grows and nobody's text moves. */
function LatePlace({onBelowSight}: {onBelowSight: () => void}) {
  const place = useRef<HostInstance>(null)
  useEffect(() => {
    place.current?.measureInWindow((_x, y) => {
      if (y >= Dimensions.get('window').height) onBelowSight()
    })
  }, [])
  return <View ref={place} collapsable={false} />
}

import {useEffect, useState} from 'react'
import {useFeedPlayers} from '@/platform/video-players'
import {createPlayerPool, type LeftOff, type PlayerPool} from '@/state/videos/playback'

/** A feed that is out of sight for longer lets go of its streams. */
const HOLDS_MS = 1000

/** The players of a feed that is watched. They are taken up again where they were left. */
export function useFeedPool(isFocused: boolean): PlayerPool | undefined {
  const [isHeld, setHeld] = useState(isFocused)
  if (isFocused && !isHeld) setHeld(true)
  useEffect(() => {
    if (isFocused) return
    const timer = setTimeout(setHeld, HOLDS_MS, false)
    return () => clearTimeout(timer)
  }, [isFocused])

  const players = useFeedPlayers(isHeld)
  const [leftOff] = useState<LeftOff>({})
  const [pool, setPool] = useState<PlayerPool>()
  useEffect(() => {
    if (!players) return
    const made = createPlayerPool(players, leftOff)
    setPool(made)
    return () => {
      made.release()
      setPool(undefined)
    }
  }, [players, leftOff])
  return players && pool
}

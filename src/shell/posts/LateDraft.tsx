import {useEffect, useEffectEvent} from 'react'
import {createBackoff} from '@/base/backoff'
import {kindOf} from '@/lib/errors/kinds'
import {onAppStateChange} from '@/platform/app-state'
import {onNetworkChange} from '@/platform/network'
import {stopSaving, useSaveWritten} from '@/state/composer/queries/drafts/save-written'
import {change, forget, useLateDraft} from '@/state/composer/written'

const LONGEST_PAUSE = 30_000

/** A post that was set aside without a network becomes a draft once there is one. */
export function LateDraft() {
  const at = useLateDraft()
  const {saveWritten} = useSaveWritten()
  const saveNext = useEffectEvent(saveWritten)
  useEffect(() => {
    if (at === undefined) return
    let isOver = false
    const pauses = createBackoff(1000, LONGEST_PAUSE)
    const save = async () => {
      try {
        await saveNext(at)
        // Whoever has gone on writing meanwhile keeps it.
        if (!isOver) forget(at)
      } catch (error) {
        if (isOver) return
        if (kindOf((error as Error).cause) === 'offline') pauses.run(save)
        // It stays aside: the composer opens with it, and its writer sees why.
        else change(at, () => ({isLateDraft: undefined}))
      }
    }
    const saveNow = () => {
      pauses.reset()
      pauses.run(save)
    }
    const appState = onAppStateChange(state => {
      if (state === 'active') saveNow()
    })
    const network = onNetworkChange(({isConnected}) => {
      if (isConnected) saveNow()
    })
    pauses.run(save)
    return () => {
      isOver = true
      pauses.stop()
      stopSaving(at)
      appState.remove()
      network.remove()
    }
  }, [at])
  return null
}

import {useEffect, useState} from 'react'
import {IS_TESTFLIGHT} from '@/env'
import {updateService} from '@/platform/updates'
import {
  checkForUpdate,
  checkTestflight,
  isPullRequest,
  revertToEmbedded,
  tryDeployment,
} from './update'

/** The first seconds belong to the first screen. */
const START_CHECK_DELAY = 10_000

/**
 * Looks once for a newer script, which takes over at the next start. A deployment that is being tried
 * stays until the developer leaves it.
 */
export function useOTAUpdates() {
  const {channel, isEnabled} = updateService
  useEffect(() => {
    if (isPullRequest(channel)) return
    if (IS_TESTFLIGHT) return void checkTestflight()
    if (!isEnabled) return
    const timer = setTimeout(checkForUpdate, START_CHECK_DELAY)
    return () => clearTimeout(timer)
  }, [channel, isEnabled])
}

/** For the developer options: tries the deployment of a pull request by the name of its channel. */
export function useApplyPullRequestOTAUpdate() {
  const [pending, setPending] = useState(false)
  const {channel: currentChannel} = updateService
  return {
    async tryApplyUpdate(channel: string) {
      setPending(true)
      try {
        await tryDeployment(channel)
      } finally {
        setPending(false)
      }
    },
    revertToEmbedded,
    isCurrentlyRunningPullRequestDeployment: isPullRequest(currentChannel),
    currentChannel,
    pending,
  }
}

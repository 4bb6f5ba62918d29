import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {messageOf} from '@/lib/errors/log'
import {showAlert} from '@/platform/alert'
import {updateService} from '@/platform/updates'
import {useHaptics} from '@/state/preferences/useHaptics'

/** Looks for a newer version of the app, and offers it. */
export function useUpdateCheck() {
  const {t} = useLingui()
  const haptics = useHaptics()
  const [isChecking, setChecking] = useState(false)
  // A second tap comes before the view is drawn anew.
  const running = useRef(false)

  const failed = (error: unknown) => {
    const reason = messageOf(error) || t`Network error`
    showAlert(t`OTA Update`, t`Unable to check for updates: ${reason}`)
  }
  const apply = async () => {
    try {
      await updateService.download()
      await updateService.reload()
    } catch (error) {
      failed(error)
    }
  }
  const check = async () => {
    if (running.current) return
    running.current = true
    setChecking(true)
    try {
      if (await updateService.isAvailable()) {
        haptics('Medium')
        showAlert(
          t`Update Available`,
          t`A new OTA update for Mirvak Games is ready! Relaunch to apply?`,
          [
            {text: t`Later`, style: 'cancel'},
            {text: t`Update & Relaunch`, onPress: () => void apply()},
          ],
        )
      } else {
        showAlert(t`Up to Date`, t`Your Mirvak Games app is running the latest version.`)
      }
    } catch (error) {
      failed(error)
    } finally {
      running.current = false
      setChecking(false)
    }
  }
  return {isChecking, check: () => void check()}
}

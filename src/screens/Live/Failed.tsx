/*
 * Covers the room after a failure, with words and ways out that depend on whether the error means
 * a refused permission.
 */
import {useLingui} from '@lingui/react/macro'
import {isForbidden} from '@/lib/live/forbidden'
import {openAppSettings} from '@/platform/app-settings'
import {Cover} from './Cover'

interface Props {
  error: string | undefined
  onRetry: () => void
  onClose: () => void
}

export function Failed({error = '', onRetry, onClose}: Props) {
  const {t} = useLingui()
  const isOff = isForbidden(error)
  // Offered only for a refused permission, between the other two. Trying again stays in both
  // cases, as access may have been granted meanwhile.
  const settings = {label: t`Open settings`, onPress: () => void openAppSettings()}
  return (
    <Cover
      testID="liveFailed"
      title={isOff ? t`Camera and microphone are off` : t`The live could not be opened`}
      line={
        isOff
          ? t`Allow both in your phone’s settings to go live.`
          : t`Look at your connection, and try again.`
      }
      ways={[
        {label: t`Close`, onPress: onClose},
        ...(isOff ? [settings] : []),
        {label: t`Try again`, testID: 'liveRetry', onPress: onRetry},
      ]}
    />
  )
}

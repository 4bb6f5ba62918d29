import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {isForbidden} from '@/lib/live/forbidden'
import {openAppSettings} from '@/platform/app-settings'
import {getMicrophonePermission} from '@/platform/audio'
import {getCameraPermission} from '@/platform/camera'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {Cover} from './Cover'

interface Props {
  session: LiveSession
  onRetry: () => void
  onClose: () => void
}

/** Why a live did not open, and what can be done. */
export function Failed({session: {error, refusal}, onRetry, onClose}: Props) {
  const {t} = useLingui()
  const close = {label: t`Close`, onPress: onClose}
  const again = {label: t`Try again`, testID: 'liveRetry', onPress: onRetry}
  if (isForbidden(error)) return <Forbidden ways={[close, again]} />
  if (refusal === 404) {
    return <Cover testID="liveFailed" title={t`This live no longer exists`} ways={[close]} />
  }
  return (
    <Cover
      testID="liveFailed"
      title={t`The live could not be opened`}
      line={t`Check your connection and try again.`}
      ways={[close, again]}
    />
  )
}

function Forbidden({ways}: {ways: {label: string; onPress: () => void}[]}) {
  const {t} = useLingui()
  const refused = useRefused()
  const titles = {
    camera: t`The camera is off`,
    microphone: t`The microphone is off`,
    both: t`Camera and microphone are off`,
  }
  return (
    <Cover
      testID="liveForbidden"
      title={titles[refused]}
      line={t`You can turn that on in your phone’s settings.`}
      ways={[...ways, {label: t`Open settings`, onPress: () => void openAppSettings()}]}
    />
  )
}

/** The phone refuses both with the same words. */
function useRefused() {
  const [refused, setRefused] = useState<'camera' | 'microphone' | 'both'>('both')
  useEffect(() => {
    const asked = Promise.all([getCameraPermission(), getMicrophonePermission()])
    asked.then(
      ([camera, microphone]) => {
        if (camera === 'granted') setRefused('microphone')
        else if (microphone === 'granted') setRefused('camera')
      },
      () => {},
    )
  }, [])
  return refused
}

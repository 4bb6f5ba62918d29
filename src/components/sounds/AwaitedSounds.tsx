import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent} from 'react'
import * as Toast from '@/components/Toast'
import {READY, Ready} from '@/components/Toast/useOpensLate'
import {
  type AwaitedSound,
  forgetAwaitedSound,
  isSoundShown,
  useAwaitedSounds,
} from '@/state/sounds/queries/awaited'
import {SOUND_BY_POST_RQKEY} from '@/state/sounds/queries/keys'
import {useSoundQuery, useSoundStatusQuery} from '@/state/sounds/queries/sounds'
import {cameraSound, openCameraWith} from './camera'

const WAITS_AT_MOST_MS = 3 * 60_000

/** Asks after the sounds that somebody waits for, wherever they have gone meanwhile. */
export const AwaitedSounds = () =>
  useAwaitedSounds().map(sound => <Awaited key={sound.id} sound={sound} />)

function Awaited({sound: {id, postUri, fallbackTitle}}: {sound: AwaitedSound}) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const {data: status} = useSoundStatusQuery(id, true)
  const isOver = status !== undefined && status.status !== 'processing'
  const {data: record, isError} = useSoundQuery(isOver ? id : undefined)

  const end = useEffectEvent((isLate: boolean) => {
    forgetAwaitedSound(id)
    void queryClient.invalidateQueries({queryKey: SOUND_BY_POST_RQKEY(postUri)})
    const sound = isLate ? undefined : cameraSound(record, fallbackTitle, t`Original sound`)
    if (!sound) {
      Toast.show(t`The sound could not be prepared. Please try again later.`, {type: 'warning'})
    } else if (!isSoundShown(postUri)) {
      const title = sound.soundTitle
      Toast.show(
        <Ready
          words={t`“${title}” is ready`}
          action={t`Use`}
          label={t`Use this sound`}
          onPress={() => openCameraWith(sound)}
        />,
        READY,
      )
    }
  })
  const isKnown = record !== undefined && record.status !== 'processing'
  useEffect(() => {
    if (isKnown || isError) end(isError)
  }, [isKnown, isError])
  useEffect(() => {
    const timer = setTimeout(() => end(true), WAITS_AT_MOST_MS)
    return () => clearTimeout(timer)
  }, [])
  return null
}

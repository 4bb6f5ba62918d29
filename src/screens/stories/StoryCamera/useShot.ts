import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Alert} from '@/components/Alert/Alert'
import {useBackButton} from '@/state/shell/layers'
import {
  type CameraSound,
  NO_NOTES,
  type Shot,
  type ShotAside,
  type ShotNotes,
} from '@/state/stories/publish/aside'
import {useShotFile} from './useShotFile'

interface Options {
  /** What stood here when it was last left. */
  before: ShotAside | null
  /** The words that were there before the camera. */
  words: string
  sound?: CameraSound
  isOverHome: boolean
  isActive: boolean
  onDropped: () => void
}

/** The shot that was taken, and what is said of it. */
export function useShot({before, words, sound, isOverHome, isActive, onDropped}: Options) {
  const {t} = useLingui()
  const [shot, setShot] = useState<Shot | undefined>(before?.shot)
  const [notes, setNotes] = useState<ShotNotes>(before?.notes ?? {...NO_NOTES, text: words})
  const {handOn, keepLate, dropFile} = useShotFile({shot, notes, sound}, isOverHome)

  const retake = () => {
    dropFile()
    setShot(undefined)
    setNotes({...NO_NOTES, text: words})
    onDropped()
  }
  const back = () => {
    const hasWords = notes.text !== words || notes.altText !== ''
    if (!hasWords && (shot?.mediaType === 'image' || !shot?.isTaken)) return retake()
    Alert.alert(
      shot?.mediaType === 'video' ? t`Discard this video?` : t`Discard this photo?`,
      hasWords ? t`Your words go with it.` : undefined,
      [
        {text: t`Keep it`, style: 'cancel'},
        {text: t`Discard`, style: 'destructive', onPress: retake},
      ],
    )
  }
  useBackButton(back, isActive && !!shot)
  return {
    shot,
    setShot,
    notes,
    note: (change: Partial<ShotNotes>) => setNotes(now => ({...now, ...change})),
    back,
    handOn,
    keepLate,
  }
}

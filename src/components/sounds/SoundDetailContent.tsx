import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import type {DialogControl} from '@/components/Dialog'
import {Bookmark} from '@/components/icons/Bookmark'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {clockAt} from '@/components/spine/position'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {SoundRecord} from '@/lib/sounds/api/sounds'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {openSigninDialog, useSession} from '@/state/session'
import {stopSoundPreview, usePreviewEndsHere} from '@/state/sounds/preview'
import {awaitSound, showSoundOf, useIsSoundAwaited} from '@/state/sounds/queries/awaited'
import {
  useExtractSoundMutation,
  useSaveSoundMutation,
  useUnsaveSoundMutation,
} from '@/state/sounds/queries/changes'
import {useSoundByPostQuery, useSoundSavedQuery} from '@/state/sounds/queries/sounds'
import {type CameraSound, cameraSound, nameForExtraction, openCameraWith} from './camera'
import {LEAVES_MS} from './leave'
import {SoundArt} from './SoundArt'
import {UsageGrid, UsageSkeleton} from './UsageGrid'

export interface SoundDetailProps {
  control: DialogControl
  /** The sound of what is no post: both addresses are empty then. */
  known?: SoundRecord
  postUri: string
  /** Of the post's video, from which its sound can be taken. */
  videoUrl: string
  /** Names the sound where it has no title. */
  fallbackTitle: string
  thumbnailUrl?: string
  /** In place of the camera's own page. */
  onNavigateToCamera?: (sound: CameraSound) => void
}

export function SoundDetailContent(props: SoundDetailProps) {
  const {control, known, postUri, fallbackTitle, thumbnailUrl} = props
  const {t} = useLingui()
  const {row} = useReading()
  const {bottom} = useSafeAreaInsets()
  const {hasSession} = useSession()
  const {data: found, error, isFetching, refetch} = useSoundByPostQuery(postUri)
  const sound = known ?? found
  const isLoading = hasSession && sound === undefined
  usePreviewEndsHere()
  useEffect(() => showSoundOf(postUri), [postUri])

  return (
    <View style={[a.gap_xl, a.px_lg, {paddingTop: 28, paddingBottom: bottom + tokens.space.lg}]}>
      <View style={[row, a.align_center, a.gap_lg]}>
        <SoundArt sound={sound} picture={sound?.thumbnailUrl ?? thumbnailUrl} size={84} />
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text
            emoji
            accessibilityRole="header"
            numberOfLines={2}
            style={[a.text_xl, a.font_bold, a.leading_snug]}
          >
            {sound?.title || fallbackTitle || t`Original sound`}
          </Text>
          {sound && <About sound={sound} />}
        </View>
      </View>
      {error && !isFetching && !sound ? (
        <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
      ) : (
        <>
          <View style={[row, a.gap_sm]}>
            <UseButton {...props} sound={sound} isLoading={isLoading} />
            {sound && <SaveButton id={sound.id} />}
          </View>
          {sound && <UsageGrid soundId={sound.id} control={control} />}
          {isLoading && <UsageSkeleton />}
        </>
      )}
    </View>
  )
}

function About({sound}: {sound: SoundRecord}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {authorDisplayName, authorHandle, usageCount = 0, durationMs = 0} = sound
  const {inLine} = useReading()
  const uses =
    usageCount > 0 && t`${plural(usageCount, {one: 'Used # time', other: 'Used # times'})}`
  const length = durationMs > 0 && clockAt(1, durationMs / 1000)
  return (
    <>
      <Text emoji numberOfLines={1} style={[a.text_sm, a.font_medium]}>
        {authorDisplayName || authorHandle}
      </Text>
      <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>{inLine(uses, length)}</Text>
    </>
  )
}

interface UseProps extends SoundDetailProps {
  sound: SoundRecord | null | undefined
  isLoading: boolean
}

/** Takes the sound into the camera. One that nobody has used has to be taken out of the video first. */
function UseButton(props: UseProps) {
  const {control, postUri, videoUrl, fallbackTitle, thumbnailUrl, onNavigateToCamera} = props
  const {sound, isLoading} = props
  const {t} = useLingui()
  const {hasSession} = useSession()
  const {mutateAsync: extract} = useExtractSoundMutation()
  const isAwaited = useIsSoundAwaited(postUri)
  const {isBusy, once} = useOnce()
  const isHere = useIsHere()
  const original = t`Original sound`

  const leaveWith = (chosen: CameraSound) => {
    stopSoundPreview()
    control.close()
    if (onNavigateToCamera) onNavigateToCamera(chosen)
    else setTimeout(openCameraWith, LEAVES_MS, chosen)
  }
  const warn = (text: string) => Toast.show(text, {type: 'warning'})

  const takeOut = async () => {
    if (!postUri || !videoUrl) return warn(t`This post has no sound to use.`)
    const title = nameForExtraction(fallbackTitle, original)
    const taken = await extract({postUri, videoUrl, title, thumbnailUrl}).catch(() => null)
    if (!taken) return warn(t`The sound could not be taken from this post.`)
    const ready = cameraSound(taken, fallbackTitle, original)
    if (ready && isHere()) return leaveWith(ready)
    if (!ready && taken.status !== 'processing') return warn(t`This post has no sound to use.`)
    // Whoever has gone on meanwhile hears when it is there, and is not taken to the camera.
    awaitSound({id: taken.id, postUri, fallbackTitle})
    if (!ready) Toast.show(t`The sound is being prepared. You’ll hear when it is ready.`)
  }
  const use = () => {
    if (!hasSession) return control.close(openSigninDialog)
    const known = cameraSound(sound, fallbackTitle, original)
    if (known) leaveWith(known)
    else once(takeOut)
  }

  const isWaiting = isBusy || isAwaited
  return (
    <Button
      testID="useSound"
      label={isWaiting ? t`Preparing the sound` : t`Use this sound`}
      color={isWaiting ? 'secondary' : 'primary'}
      size="large"
      disabled={isWaiting || isLoading}
      style={a.flex_1}
      onPress={use}
    >
      {isWaiting ? <Loader size="md" /> : <ButtonIcon icon={Camera} position="left" />}
      <ButtonText>{isWaiting ? t`Preparing the sound` : t`Use this sound`}</ButtonText>
    </Button>
  )
}

function SaveButton({id}: {id: string}) {
  const {t} = useLingui()
  const {data: isSaved = false} = useSoundSavedQuery(id)
  const save = useSaveSoundMutation()
  const unsave = useUnsaveSoundMutation()
  const change = isSaved ? unsave : save
  return (
    <Button
      testID="saveSound"
      label={isSaved ? t`Remove the sound from your saved sounds` : t`Save the sound`}
      color={isSaved ? 'primary_subtle' : 'secondary'}
      size="large"
      shape="round"
      onPress={() => void change.mutateAsync(id).catch(error => Toast.showError(error))}
    >
      <ButtonIcon icon={Bookmark} />
    </Button>
  )
}

/*
 * Previews a chosen photo or video in a dialog and publishes it as a story. Page draws the preview
 * and sends through usePublish, which prepares the file, puts it into storage and then creates the
 * story. What a try has achieved is kept in `sent`, so after a failure the dialog stays open and
 * the same button goes on from there. Success closes it.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {nextTid} from '@/atproto/ids/tid'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {H3} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {useVideo} from '@/components/videos/player/useVideo'
import {logger} from '@/logger'
import {VideoView} from '@/platform/video-view'
import {preparePhoto, prepareVideo, putIntoStorage} from '@/state/stories/publish/files'
import {useCreateStoryMutation} from '@/state/stories/queries/changes'
import type {PickedMedium} from './useWebStoryComposer'

interface Props {
  picked: PickedMedium | undefined
  control: Dialog.DialogControl
  close: () => void
}

/**
 * Shows the file that was chosen, and makes a story of it. For a browser without a camera; the
 * app's own road is the story camera.
 */
export function WebStoryComposerDialog({picked, control, close}: Props) {
  // The key ties Page to one file: another preview address mounts it anew, with a fresh request
  // key and progress at 0, so the upload of one file can't be posted for another.
  return (
    <Dialog.Outer control={control} onClose={close} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      {picked && <Page key={picked.previewUrl} picked={picked} />}
    </Dialog.Outer>
  )
}

function Page({picked}: {picked: PickedMedium}) {
  const {t, i18n} = useLingui()
  const {close} = Dialog.useDialogContext()
  const row = useRow()
  const {publish, progress} = usePublish(picked)
  const {isBusy, once} = useOnce()
  // The formatter takes a fraction: 0.42 becomes 42% in English.
  const percent = i18n.number(progress, {style: 'percent'})
  // Errors end here: they are logged and shown, and the result is undefined instead of PLACED, so
  // `once` gets a different value for each outcome.
  const send = async () => {
    try {
      await publish()
      Toast.show(t`Your story is out`, {type: 'success'})
      close()
      return PLACED
    } catch (error) {
      logger.error('Web story: not published', {safeMessage: (error as Error).message})
      Toast.showError(error, t`Your story was not sent`)
      return
    }
  }
  return (
    <Dialog.ScrollableInner label={t`New story`}>
      <View style={[row, a.align_center, a.justify_between, a.pb_md]}>
        <H3>{t`New story`}</H3>
        <Button
          label={t`Close`}
          color="secondary"
          size="small"
          shape="round"
          onPress={() => close()}
        >
          <ButtonIcon icon={Close} />
        </Button>
      </View>
      <View style={[styles.preview, a.overflow_hidden]}>
        {picked.mediaType === 'video' ? (
          <Video uri={picked.previewUrl} />
        ) : (
          <Image
            source={picked.previewUrl}
            contentFit="contain"
            accessibilityIgnoresInvertColors
            style={StyleSheet.absoluteFill}
          />
        )}
      </View>
      <Button
        label={t`Your story`}
        color="primary"
        size="large"
        disabled={isBusy}
        onPress={() => once(send)}
      >
        <ButtonText>{isBusy ? t`Sending… ${percent}` : t`Your story`}</ButtonText>
        {isBusy && <ButtonIcon icon={Loader} />}
      </Button>
    </Dialog.ScrollableInner>
  )
}

/**
 * A component of its own, so that the player hook runs for videos alone; a hook can't be called
 * inside the branch that chooses between video and photo.
 */
function Video({uri}: {uri: string}) {
  const {player} = useVideo(uri, true, {loops: true})
  return <VideoView player={player} contentFit="contain" style={StyleSheet.absoluteFill} />
}

/** A second try sends no file again, and makes no second story. */
function usePublish({previewUrl: uri, mediaType}: PickedMedium) {
  const {mutateAsync: create} = useCreateStoryMutation()
  const [progress, setProgress] = useState(0)
  // State without a setter: the object lives as long as Page and is written in place, since
  // nothing drawn depends on it.
  const [sent] = useState<{requestKey: string; media?: {mediaKey: string; duration?: number}}>(
    () => ({requestKey: nextTid()}),
  )
  const publish = async () => {
    if (!sent.media) {
      const story = {uri, mediaType, isTaken: false, words: {}}
      const file = await (mediaType === 'video' ? prepareVideo(story, {}) : preparePhoto(uri))
      const mediaKey = await putIntoStorage(file, mediaType, {onProgress: setProgress})
      // Set only after the storage call resolves, so a failed upload leaves it empty and the next
      // try prepares and sends the file again. If only `create` fails, the next try goes straight
      // to it with the same requestKey.
      sent.media = {mediaKey, duration: file.seconds}
    }
    await create({requestKey: sent.requestKey, mediaType, ...sent.media})
  }
  return {publish, progress}
}

const styles = StyleSheet.create({
  preview: {height: 420, marginBottom: 16, borderRadius: 14, backgroundColor: '#000000'},
})

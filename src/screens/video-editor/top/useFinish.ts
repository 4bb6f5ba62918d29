import {useLingui} from '@lingui/react/macro'
import {type RouteProp, useNavigation, useRoute} from '@react-navigation/native'
import {useState} from 'react'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {useOpensLate} from '@/components/Toast/useOpensLate'
import {clipsOf} from '@/lib/video-editor/composition'
import {asSeen, sentDurationMs} from '@/lib/video-editor/sent'
import {soundEntries} from '@/lib/video-editor/sound-entries'
import {VIDEO_MAX_DURATION_MS} from '@/lib/videos/limits'
import type {StitchPostSheetProps} from '@/screens/video-editor/Stitch/StitchPostSheet'
import {composer} from '@/state/composer/composer'
import {cameraWordsUsed} from '@/state/composer/composer-camera'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {useSession} from '@/state/session'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import type {RouteParams} from '@/state/shell/routes/table'
import {stopSoundPreview} from '@/state/sounds/preview'
import {NO_NOTES, shotAside} from '@/state/stories/publish/aside'
import {publishShot} from '@/state/stories/publish/publish-shot'
import {prepareCover} from '@/state/video-editor/cover'
import {type FinishedVideo, finishVideo} from '@/state/video-editor/export/finish'
import {getEditorState} from '@/state/video-editor/store'

/** Makes the video, and goes on to what it is for: a post, a story or one's half of a stitch. */
export function useFinish(leave: () => void) {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const {mode} = useRoute<RouteProp<RouteParams, 'VideoEditor'>>().params
  const {currentAccount} = useSession()
  const {openComposer} = useOpenComposer()
  const openLate = useOpensLate()
  const [stitched, setStitched] = useState<FinishedVideo>()

  const askFor = async () => {
    const aside = shotAside.get()
    if (aside?.mode !== 'either') return mode
    // Only a story is for some.
    if (aside.notes.listId) return 'story'
    return showNotice({
      title: t`Your video is ready`,
      actions: [
        {key: 'story', label: t`Your story`, tone: 'strong'},
        {key: 'post', label: t({message: 'Post', context: 'command'})},
      ],
    })
  }
  const tellStory = ({uri, mediaKey}: FinishedVideo) => {
    const {shot, notes, sound} = shotAside.get() ?? {notes: NO_NOTES}
    const isTaken = uri !== shot?.uri || shot.isTaken
    prepareCover(
      uri,
      cover => {
        publishShot(
          {shot: {uri, mediaType: 'video', isTaken}, notes, sound},
          {mediaKey, coverUri: cover.uri},
        )
        shotAside.set(null)
        leave()
      },
      t`Your story`,
    )
    navigation.navigate('VideoCover')
  }
  const post = ({uri, width, height}: FinishedVideo, sounds: string[]) => {
    const {notes, sound} = shotAside.get() ?? {}
    openComposer({
      videoUri: {uri, width, height},
      text: [notes?.text, ...sounds].filter(Boolean).join('\n') || undefined,
      ...(sound && {
        soundId: sound.id,
        soundTitle: sound.title || t`Original sound`,
        soundAudioUrl: sound.audioUrl,
        soundTrimStartMs: sound.startMs,
        soundTrimEndMs: sound.endMs,
      }),
      logContext: 'Other',
      // Until then the cut is here: whoever thinks better of it goes on with it.
      onPostSuccess() {
        cameraWordsUsed()
        shotAside.set(null)
        leave()
      },
    })
  }

  const use = async (video: FinishedVideo, sounds: string[]) => {
    if (mode === 'stitch') return setStitched(video)
    const goal = await askFor()
    if (goal === 'story') tellStory(video)
    else if (goal) post(video, sounds)
  }

  const goOn = async () => {
    stopSoundPreview()
    // The second of two taps.
    if (composer.get()) return
    // Nobody waits for a video that nobody takes.
    const pictures = clipsOf(getEditorState().composition.tracks, 'video')
    if (sentDurationMs(pictures) > VIDEO_MAX_DURATION_MS) {
      return Toast.show(t`A video may last up to 3 minutes`, {type: 'error'})
    }
    const {tracks} = asSeen(getEditorState().composition)
    const sounds = [...new Set(soundEntries(clipsOf(tracks, 'audio')))]
    const video = await finishVideo(currentAccount?.did ?? '')
    if (!video) return
    await openLate(() => void use(video, sounds), t`Your video is ready`)
  }

  const {routes} = navigation.getState()
  const source = routes.findLast(({name}) => name === 'StoryCamera')?.params as
    | StitchPostSheetProps['source']
    | undefined
  const stitch: StitchPostSheetProps | undefined = stitched &&
    source && {
      open: true,
      clip: {uri: stitched.uri},
      source,
      onClose: () => setStitched(undefined),
      onPosted: () => {
        shotAside.set(null)
        leave()
      },
    }
  return {goOn, stitch}
}

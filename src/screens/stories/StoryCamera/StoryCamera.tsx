import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useStore} from '@/base/store'
import {useDrawnFirst} from '@/base/useDrawnFirst'
import {PLACED, useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {openOwnLive} from '@/components/live/useOpenLive'
import * as Toast from '@/components/Toast'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {StitchPostSheet} from '@/screens/video-editor/Stitch/StitchPostSheet'
import {cameraWordsUsed} from '@/state/composer/composer-camera'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {useBackButton} from '@/state/shell/layers'
import {deliverNothing, deliverShot, sidesOf} from '@/state/stories/camera/serving'
import {createCameraSound, withWindow} from '@/state/stories/camera/sound'
import {
  type CameraSound,
  NO_NOTES,
  type Shot,
  type ShotAside,
  type ShotNotes,
  shotAside,
  shotLeft,
} from '@/state/stories/publish/aside'
import {type CameraParams, openInEditor, openLists} from '@/state/stories/publish/open-aside'
import {publishShot} from '@/state/stories/publish/publish-shot'
import {CameraPage} from './CameraPage'
import {placeCamera} from './place'
import {ShotPreview} from './preview/ShotPreview'
import {useShotFile} from './useShotFile'

interface Props {
  params?: CameraParams
  /** It is in front, and its shutter stands for the bar. */
  isActive: boolean
  /** It lies over Home, which is under it again once it has gone. */
  isOverHome?: boolean
  /** Takes the camera away; with `also`, the page from which a stitch began, too. */
  leave: (also?: 'StitchTrim') => void
  onBusy?: (isBusy: boolean) => void
}

const soundOf = ({soundId: id, soundTitle: title, soundAudioUrl, soundDurationMs}: CameraParams) =>
  id && soundAudioUrl
    ? withWindow({id, title, audioUrl: soundAudioUrl, durationMs: soundDurationMs})
    : undefined

/** The camera: takes a shot, shows it, and hands it on to whoever it is for. */
export function StoryCamera({params = {}, isActive, isOverHome = false, leave, onBusy}: Props) {
  const {t} = useLingui()
  const {openComposer} = useOpenComposer()
  const {width, height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const place = placeCamera({width, height, bottom})
  const {serves, mode, composerText = ''} = params
  const isStitch = !!params.stitchSourcePostUri
  const isStory = mode === 'story' && !isStitch
  /** A post is being written. */
  const isPost = mode === 'post'

  /** What was being cut when the editor was left stands here again, and so does what was left here. */
  const [before] = useState(() => (isOverHome ? (shotAside.get() ?? shotLeft.get()) : null))
  const [shot, setShot] = useState<Shot | undefined>(before?.shot)
  const [notes, setNotes] = useState<ShotNotes>(before?.notes ?? {...NO_NOTES, text: composerText})
  const [sound] = useState(createCameraSound)
  const {sound: chosen} = useStore(sound.chosen)
  const {handOn, dropFile} = useShotFile({shot, notes, sound: chosen}, {isOverHome, isActive})
  const [isStitchOpen, setStitchOpen] = useState(false)

  const begin = useEffectEvent(() => {
    const first: CameraSound | undefined = before?.sound ?? soundOf(params)
    if (first) sound.choose(first)
  })
  useEffect(() => {
    begin()
    return sound.unload
  }, [sound])
  useEffect(() => {
    if (!isActive) return sound.pause()
    shotAside.set(null)
    sound.play()
  }, [sound, isActive])

  const handleRetake = () => {
    dropFile()
    setShot(undefined)
    setNotes({...NO_NOTES, text: composerText})
    sound.play()
  }
  const back = () => {
    const hasWords = notes.text !== composerText || notes.altText !== ''
    if (!hasWords && (shot?.mediaType === 'image' || !shot?.isTaken)) return handleRetake()
    Alert.alert(
      shot?.mediaType === 'video' ? t`Discard this video?` : t`Discard this photo?`,
      hasWords ? t`Your words go with it.` : undefined,
      [
        {text: t`Keep it`, style: 'cancel'},
        {text: t`Discard`, style: 'destructive', onPress: handleRetake},
      ],
    )
  }
  useBackButton(back, isActive && !!shot)

  const handleClose = () => {
    deliverNothing(serves)
    leave()
  }

  const {once} = useOnce()
  /** Whatever comes after the first press finds the camera gone. */
  const way = (act: (taken: Shot) => unknown) => () =>
    shot && once(async () => ((await act(shot)) === false ? undefined : PLACED))
  const tellStory = way(taken => {
    handOn()
    publishShot({shot: taken, notes, sound: chosen})
    leave()
    if (!isOverHome) Toast.show(t`Your story is on its way`)
  })
  const handlePost = way(taken => {
    handOn()
    const {uri, mediaType} = taken
    const media = {uri, ...sidesOf(taken)}
    const altText = notes.altText.trim() || undefined
    cameraWordsUsed()
    leave()
    openComposer({
      ...(mediaType === 'video' ? {videoUri: media} : {imageUris: [{...media, altText}]}),
      ...(chosen && {
        soundId: chosen.id,
        soundTitle: chosen.title || t`Original sound`,
        soundAudioUrl: chosen.audioUrl,
        soundTrimStartMs: chosen.startMs,
        soundTrimEndMs: chosen.endMs,
      }),
      text: notes.text || undefined,
    })
  })
  const use = way(async taken => {
    if (!serves || !(await deliverShot(serves, taken))) return false
    handOn()
    leave()
  })
  /** Opens another page for the shot. The camera over Home makes room, and comes back with it. */
  const withAside = (open: (held: ShotAside) => void) => () => {
    if (!shot) return
    handOn()
    if (isOverHome) leave()
    open({shot, notes, sound: chosen, mode: isStory ? 'story' : isPost ? 'post' : 'either'})
  }
  const edit = withAside(held => openInEditor(held, isOverHome, params))

  // What is left goes from the glass before the finder is built anew.
  const isPreviewDrawn = useDrawnFirst(!!shot)
  const isVideo = shot?.mediaType === 'video'
  const ways = serves
    ? {use}
    : isStitch && isVideo
      ? {edit, stitch: () => setStitchOpen(true)}
      : {
          story: isPost ? undefined : tellStory,
          post: isStory ? undefined : handlePost,
          edit: isVideo ? edit : undefined,
        }
  return (
    <View testID="storyCamera" style={[StyleSheet.absoluteFill, {backgroundColor: '#000000'}]}>
      {shot ? (
        <ShotPreview
          shot={shot}
          notes={notes}
          place={place}
          top={top}
          ways={ways}
          sound={chosen}
          isPlaying={isActive}
          onNotes={change => setNotes(now => ({...now, ...change}))}
          onBack={back}
          onLists={withAside(held => openLists(held, isOverHome))}
        />
      ) : null}
      <CameraPage
        params={params}
        place={place}
        top={top}
        isActive={isActive}
        isOverHome={isOverHome}
        isStitch={isStitch}
        sound={sound}
        isHidden={!!shot || isPreviewDrawn}
        onBusy={onBusy}
        onShot={taken => {
          setShot(taken)
          // The video begins with it.
          if (taken.mediaType === 'video') sound.play()
        }}
        onClose={handleClose}
        onDelivered={() => leave()}
        onWrite={() => {
          leave()
          // What was written before is back by itself.
          if (!composerText) openComposer()
        }}
        onLive={() => {
          leave()
          openOwnLive()
        }}
      />
      {isStitch && shot && (
        <StitchPostSheet
          open={isStitchOpen}
          clip={shot}
          source={params}
          onClose={() => setStitchOpen(false)}
          onPosted={() => {
            handOn()
            leave('StitchTrim')
          }}
        />
      )}
    </View>
  )
}

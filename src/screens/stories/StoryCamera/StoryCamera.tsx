import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useStore} from '@/base/store'
import {useDrawnFirst} from '@/base/useDrawnFirst'
import {openOwnLive} from '@/components/live/useOpenLive'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {StitchPostSheet} from '@/screens/video-editor/Stitch/StitchPostSheet'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {deliverNothing} from '@/state/stories/camera/serving'
import {createCameraSound, withWindow} from '@/state/stories/camera/sound'
import {type CameraSound, shotAside, shotLeft} from '@/state/stories/publish/aside'
import type {CameraParams} from '@/state/stories/publish/open-aside'
import {CameraPage} from './CameraPage'
import {placeCamera} from './place'
import {ShotPreview} from './preview/ShotPreview'
import {useShot} from './useShot'
import {useWays} from './useWays'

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
  const {openComposer} = useOpenComposer()
  const {width, height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const place = placeCamera({width, height, bottom})
  const {serves, composerText = ''} = params
  const isStitch = !!params.stitchSourcePostUri

  /** What was being cut when the editor was left stands here again, and so does what was left here. */
  const [before] = useState(() => (isOverHome ? (shotAside.get() ?? shotLeft.get()) : null))
  const [sound] = useState(createCameraSound)
  const {sound: chosen} = useStore(sound.chosen)
  const {shot, setShot, notes, note, back, handOn, keepLate} = useShot({
    before,
    words: composerText,
    sound: chosen,
    isOverHome,
    isActive,
    onDropped: sound.play,
  })
  const {use, edit, openLists, ...out} = useWays({
    shot,
    notes,
    sound: chosen,
    params,
    isOverHome,
    handOn,
    leave,
  })
  const [isStitchOpen, setStitchOpen] = useState(false)
  const isVideo = shot?.mediaType === 'video'
  /** Of a stitch the voice alone goes out: its preview is heard without the music. */
  const isVoice = isStitch && isVideo

  const begin = useEffectEvent(() => {
    const first: CameraSound | undefined = before?.sound ?? soundOf(params)
    if (first) sound.choose(first)
  })
  useEffect(() => {
    begin()
    return sound.unload
  }, [sound])
  useEffect(() => {
    if (isActive) shotAside.set(null)
    if (isActive && !isVoice) sound.play()
    else sound.pause()
  }, [sound, isActive, isVoice])

  // What is left goes from the glass before the finder is built anew.
  const isPreviewDrawn = useDrawnFirst(!!shot)
  const ways = serves
    ? {use}
    : isVoice
      ? {edit, stitch: () => setStitchOpen(true)}
      : {...out, edit: isVideo ? edit : undefined}
  return (
    <View testID="storyCamera" style={[StyleSheet.absoluteFill, {backgroundColor: '#000000'}]}>
      {shot ? (
        <ShotPreview
          shot={shot}
          notes={notes}
          place={place}
          top={top}
          ways={ways}
          sound={isVoice ? undefined : chosen}
          isPlaying={isActive}
          onNotes={note}
          onBack={back}
          onLists={openLists}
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
          if (taken.mediaType === 'video' && !isStitch) sound.play()
        }}
        onLate={keepLate}
        onClose={() => {
          deliverNothing(serves)
          leave()
        }}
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

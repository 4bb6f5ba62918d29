import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Easing, useSharedValue, withTiming} from 'react-native-reanimated'
import {useStore} from '@/base/store'
import {useOnce} from '@/base/useOnce'
import {DoorMark} from '@/components/glass/DoorMark'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {useReading} from '@/components/kit/reading'
import {SoundPickerSheet} from '@/components/sounds/SoundPickerSheet'
import {clockAt} from '@/components/spine/position'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {MAX_VIDEO_DURATION_S} from '@/lib/stories/limits'
import type {CameraFacing, CameraFlash} from '@/platform/camera-view'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useBackButton} from '@/state/shell/layers'
import {setCameraSeat} from '@/state/shell/spine/camera-seat'
import {takesOnlyPhotos} from '@/state/stories/camera/serving'
import {type createCameraSound, withWindow} from '@/state/stories/camera/sound'
import type {Shot} from '@/state/stories/publish/aside'
import type {CameraParams} from '@/state/stories/publish/open-aside'
import {Disc, GLASS} from './Disc'
import {openGallery} from './library'
import {type CameraTab, ModeLabel, ModeStrip} from './ModeStrip'
import {NoCamera} from './NoCamera'
import type {placeCamera} from './place'
import {SHUTTER_BOX, SHUTTER_SIZE, ShutterRing} from './ShutterButton'
import {SourceCard, SourceLine} from './SourceCard'
import {FIRST_COUNT, TimerSheet} from './TimerSheet'
import {nextFlash, Tools} from './Tools'
import {useCameraPermission} from './useCameraPermission'
import {useShooting} from './useShooting'
import {flashWhite, Viewfinder} from './Viewfinder'

interface Props {
  params: CameraParams
  place: ReturnType<typeof placeCamera>
  top: number
  isActive: boolean
  isOverHome: boolean
  /** A shot stands over it. */
  isHidden: boolean
  isStitch: boolean
  sound: ReturnType<typeof createCameraSound>
  onBusy?: (isBusy: boolean) => void
  onShot: (shot: Shot) => void
  /** What was picked is with whoever waited for it. */
  onDelivered: () => void
  onClose: () => void
  onWrite: () => void
  onLive: () => void
}

/** The viewfinder with all that one sets and presses. The spine's own shutter stands in it. */
export function CameraPage(props: Props) {
  const {params, place, top, isActive, isOverHome, isHidden, isStitch, sound} = props
  const {serves} = params
  const {t} = useLingui()
  const haptics = useHaptics()
  const {row, atStart} = useReading()
  const onlyPhotos = takesOnlyPhotos(serves)
  const [tab, setTab] = useState<CameraTab>('create')
  const [facing, setFacing] = useState<CameraFacing>('back')
  const [flash, setFlash] = useState<CameraFlash>('off')
  const [timing, setTiming] = useState({count: FIRST_COUNT, length: 0})
  const [sheet, setSheet] = useState<'sound' | 'timer'>()
  const {answer, ask} = useCameraPermission(isActive)
  const chosen = useStore(sound.chosen)
  const white = useSharedValue(0)
  const {once} = useOnce()

  const {camera, shooting, mode, isRecording, seconds, count, limit} = useShooting({
    playSound: sound.play,
    onFlash: () => flashWhite(white),
    onShot: props.onShot,
  })
  const isOn = answer === 'granted' && !isHidden && (isActive || isOverHome)
  useEffect(() => {
    if (!isOn) shooting.unready()
  }, [shooting, isOn])

  const progress = useSharedValue(0)
  useEffect(() => {
    const duration = limit * 1000
    if (isRecording) progress.set(withTiming(1, {duration, easing: Easing.linear}))
    else progress.set(0)
  }, [progress, isRecording, limit])

  const {onBusy} = props
  const isQuiet = isRecording || count > 0
  const isBusy = isHidden || isQuiet
  useEffect(() => {
    onBusy?.(isBusy)
    return () => onBusy?.(false)
  }, [onBusy, isBusy])

  const isLive = tab === 'live'
  // One's half of a stitch is always a video.
  const length = onlyPhotos ? 0 : timing.length || (isStitch ? MAX_VIDEO_DURATION_S : 0)
  const film = () => void shooting.handleStartRecording()
  const shoot = () => {
    if (count > 0) shooting.cancelCount()
    else if (isStitch) film()
    else void shooting.handleCapturePhoto()
  }
  useEffect(() => {
    if (!isActive) return setCameraSeat(null)
    setCameraSeat({
      mode: isLive ? 'live' : params.mode === 'story' ? 'story' : 'create',
      shutter: place.shutter,
      shoot,
      shootStart: onlyPhotos ? shoot : film,
      shootEnd: shooting.handleStopRecording,
      recording: isRecording,
      busy: isHidden,
      goLive: props.onLive,
    })
  })
  useEffect(() => () => setCameraSeat(null), [])
  // Back ends what runs, and keeps what was filmed.
  useBackButton(
    () => (count > 0 ? shooting.cancelCount() : shooting.handleStopRecording()),
    isActive && isQuiet,
  )
  if (isHidden) return null

  const pick = async () => {
    const picked = await openGallery(serves, isStitch).catch(() => undefined)
    if (picked?.isTooLong) {
      Toast.show(t`Videos can be ${MAX_VIDEO_DURATION_S} seconds long at most.`, {
        type: 'warning',
      })
    }
    if (picked?.isDelivered) props.onDelivered()
    if (picked?.shot) props.onShot(picked.shot)
  }
  return (
    <>
      <View style={[styles.finder, place.finder]}>
        {isOn && (
          <Viewfinder
            key={facing}
            ref={camera}
            facing={facing}
            flash={flash}
            mode={mode}
            count={count}
            white={white}
            onReady={shooting.ready}
          />
        )}
        {(answer === 'denied' || answer === 'undetermined') && (
          <NoCamera isRefused={answer === 'denied'} onAsk={() => void ask()} />
        )}
        {isStitch && <SourceCard params={params} top={top} />}
      </View>
      {isRecording && (
        <View style={[row, styles.time, {top: top + 16}]}>
          <View style={styles.red} />
          <Text style={styles.clock}>{clockAt(1, seconds)}</Text>
        </View>
      )}
      {!isQuiet && (
        <>
          <View style={[row, styles.head, {top: top + 8}, atStart(12)]}>
            <Disc testID="cameraClose" label={t`Close`} hitSlop={12} onPress={props.onClose}>
              <DoorMark face="close" color="#FFFFFF" />
            </Disc>
            {isStitch && <SourceLine params={params} />}
          </View>
          {answer === 'granted' && (
            <Tools
              top={top}
              flash={flash}
              timing={timing}
              sound={
                isLive || onlyPhotos
                  ? undefined
                  : {
                      title: chosen.sound?.title,
                      isLoading: chosen.isLoading,
                      isChosen: !!chosen.sound,
                    }
              }
              onSound={() => setSheet('sound')}
              onFlip={() => {
                haptics('Light')
                shooting.unready()
                setFacing(facing === 'back' ? 'front' : 'back')
              }}
              onFlash={() => {
                haptics('Light')
                setFlash(nextFlash(flash))
              }}
              onTimer={() => setSheet('timer')}
            />
          )}
        </>
      )}
      <View style={[styles.ring, {top: place.shutter.y - (SHUTTER_BOX - SHUTTER_SIZE) / 2}]}>
        <ShutterRing progress={progress} />
      </View>
      {!isQuiet && (
        <>
          <View style={[styles.library, {top: place.shutter.y + 18}, atStart(28)]}>
            <Disc
              testID="cameraLibrary"
              label={t`Choose from your library`}
              icon={Picture}
              tint="rgba(255, 255, 255, 0.16)"
              onPress={() => once(pick)}
            />
          </View>
          <View style={[styles.modes, {bottom: place.foot}]}>
            {isStitch ? (
              <ModeLabel>{t`Stitch`}</ModeLabel>
            ) : serves ? (
              <ModeLabel>{t`Photo`}</ModeLabel>
            ) : (
              <ModeStrip
                tab={tab}
                isRecording={isRecording}
                onTab={setTab}
                onWrite={props.onWrite}
              />
            )}
          </View>
        </>
      )}
      <SoundPickerSheet
        visible={sheet === 'sound'}
        onClose={() => setSheet(undefined)}
        onSelectSound={picked => sound.choose(withWindow(picked))}
      />
      <TimerSheet
        open={sheet === 'timer'}
        timing={{...timing, length}}
        takes={onlyPhotos ? 'photos' : isStitch ? 'videos' : 'both'}
        onChange={setTiming}
        onClose={() => setSheet(undefined)}
        onStart={() => {
          setSheet(undefined)
          shooting.startCountdown(timing.count, length)
        }}
      />
    </>
  )
}

const styles = StyleSheet.create({
  finder: {
    position: 'absolute',
    overflow: 'hidden',
    borderRadius: 14,
    backgroundColor: '#0D0E10',
  },
  head: {position: 'absolute', gap: 12, ...a.align_center},
  time: {
    position: 'absolute',
    gap: 8,
    paddingHorizontal: 12,
    height: 28,
    borderRadius: 14,
    ...a.align_center,
    ...a.self_center,
    backgroundColor: GLASS,
  },
  red: {width: 8, height: 8, borderRadius: 4, backgroundColor: '#FF3B30'},
  clock: {color: '#FFFFFF', fontSize: 14, fontWeight: '600', fontVariant: ['tabular-nums']},
  ring: {
    position: 'absolute',
    width: SHUTTER_BOX,
    height: SHUTTER_BOX,
    pointerEvents: 'none',
    ...a.self_center,
  },
  library: {position: 'absolute'},
  modes: {position: 'absolute', left: 0, right: 0, overflow: 'hidden'},
})

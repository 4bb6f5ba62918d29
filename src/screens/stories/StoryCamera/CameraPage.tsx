import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useSharedValue} from 'react-native-reanimated'
import {useStore} from '@/base/store'
import {DoorMark} from '@/components/glass/DoorMark'
import {useReading} from '@/components/kit/reading'
import {SoundPickerSheet} from '@/components/sounds/SoundPickerSheet'
import {atoms as a} from '@/components/theme'
import {MAX_VIDEO_DURATION_S} from '@/lib/stories/limits'
import type {CameraFacing, CameraFlash} from '@/platform/camera-view'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useBackButton} from '@/state/shell/layers'
import {takesOnlyPhotos} from '@/state/stories/camera/serving'
import {type createCameraSound, withWindow} from '@/state/stories/camera/sound'
import type {Shot} from '@/state/stories/publish/aside'
import type {CameraParams} from '@/state/stories/publish/open-aside'
import {Disc} from './Disc'
import {LibraryButton} from './LibraryButton'
import {type CameraTab, ModeLabel, ModeStrip} from './ModeStrip'
import {NoCamera} from './NoCamera'
import type {placeCamera} from './place'
import {RunningClock, RunningRing} from './Running'
import {SourceCard, SourceLine} from './SourceCard'
import {FIRST_COUNT, TimerSheet} from './TimerSheet'
import {nextFlash, Tools} from './Tools'
import {useCameraPermission} from './useCameraPermission'
import {useLendShutter} from './useLendShutter'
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
  /** The camera had gone when it came. */
  onLate: (shot: Shot) => void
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

  const means = {
    playSound: sound.play,
    onFlash: () => flashWhite(white),
    onShot: props.onShot,
    onLate: props.onLate,
  }
  const {camera, shooting, mode, isRecording, seconds, count, limit} = useShooting(means, isActive)
  const isOn = answer === 'granted' && !isHidden && (isActive || isOverHome)
  useEffect(() => {
    if (!isOn) shooting.unready()
  }, [shooting, isOn])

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
  useLendShutter(isActive, {
    mode: isLive ? 'live' : params.mode === 'story' ? 'story' : 'create',
    shutter: place.shutter,
    shoot,
    shootStart: onlyPhotos ? shoot : film,
    shootEnd: shooting.handleStopRecording,
    recording: isRecording,
    busy: isHidden,
    goLive: props.onLive,
  })
  // Back ends what runs, and keeps what was filmed.
  useBackButton(
    () => (count > 0 ? shooting.cancelCount() : shooting.handleStopRecording()),
    isActive && isQuiet,
  )
  if (isHidden) return null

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
      {isRecording && <RunningClock seconds={seconds} top={top + 16} />}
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
      <RunningRing isRecording={isRecording} limit={limit} top={place.shutter.y} />
      {!isQuiet && <Foot {...props} tab={tab} onTab={setTab} />}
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

type FootProps = Props & {tab: CameraTab; onTab: (tab: CameraTab) => void}

/** Beside and below the shutter: what is on the phone already, and what the camera is for. */
function Foot({params: {serves}, place, isStitch, tab, onTab, ...on}: FootProps) {
  const {t} = useLingui()
  const {atStart} = useReading()
  return (
    <>
      <View style={[styles.library, {top: place.shutter.y + 18}, atStart(28)]}>
        <LibraryButton
          serves={serves}
          onlyVideos={isStitch}
          onShot={on.onShot}
          onDelivered={on.onDelivered}
        />
      </View>
      <View style={[styles.modes, {bottom: place.foot}]}>
        {isStitch ? (
          <ModeLabel>{t`Stitch`}</ModeLabel>
        ) : serves ? (
          <ModeLabel>{t`Photo`}</ModeLabel>
        ) : (
          <ModeStrip tab={tab} onTab={onTab} onWrite={on.onWrite} />
        )}
      </View>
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
  library: {position: 'absolute'},
  modes: {position: 'absolute', left: 0, right: 0, overflow: 'hidden'},
})

/*
 * Draws one track of the timeline as a row: its icon, a `TimelineClip` for each clip and, on video
 * tracks, a diamond at the end of each clip that `clipsWithTransition` returns. Times are in
 * milliseconds and become pixels through `pixelsPerMs`, so a diamond follows both the zoom and its
 * clip. The row changes no data itself: selecting, moving, trimming and transition presses go up
 * through the callbacks, with the clip's id added here.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {GestureDetector, useTapGesture} from 'react-native-gesture-handler'
import {scheduleOnRN} from 'react-native-worklets'
import type {IconComponent} from '@/components/icons/template'
import {type EditorTrack, type EditorTrackType, endOf} from '@/lib/video-editor/composition'
import {C} from '@/lib/video-editor/constants'
import {inOrder} from '@/lib/video-editor/timeline-rules'
import {FilmIcon, MusicIcon, StickerIcon, TextToolIcon} from '../frame/icons'
import {clipsWithTransition, getTrackHeight} from './measures'
import {TimelineClip} from './TimelineClip'

interface Props {
  track: EditorTrack
  pixelsPerMs: number
  contentWidth: number
  selectedClipId: string | null
  onSelectClip: (id: string) => void
  onMoveClip: (id: string, startMs: number) => void
  onTrimClipStart: (id: string, trimMs: number) => void
  onTrimClipEnd: (id: string, trimMs: number) => void
  onTransitionPress: (id: string) => void
}

export function TrackRow({
  track,
  pixelsPerMs,
  contentWidth,
  selectedClipId,
  onSelectClip,
  onMoveClip,
  onTrimClipStart,
  onTrimClipEnd,
  onTransitionPress,
}: Props) {
  const height = getTrackHeight(track.type)
  // Sorted once, for drawing and for finding transitions; each `TimelineClip` still gets the
  // track's own array as `clips`.
  const clips = inOrder(track.clips)
  const transitions = track.type === 'video' ? clipsWithTransition(clips) : []
  return (
    <View style={[styles.row, {height, width: contentWidth}]}>
      <View style={[styles.icon, {height}]}>
        <TrackIcon type={track.type} />
      </View>
      {clips.map(clip => (
        <TimelineClip
          key={clip.id}
          clip={clip}
          clips={track.clips}
          pixelsPerMs={pixelsPerMs}
          isSelected={clip.id === selectedClipId}
          onSelect={() => onSelectClip(clip.id)}
          onMove={startMs => onMoveClip(clip.id, startMs)}
          onTrimStart={trimMs => onTrimClipStart(clip.id, trimMs)}
          onTrimEnd={trimMs => onTrimClipEnd(clip.id, trimMs)}
        />
      ))}
      {transitions.map(clip => (
        <TransitionDiamond
          key={clip.id}
          positionMs={endOf(clip)}
          pixelsPerMs={pixelsPerMs}
          height={height}
          onPress={() => onTransitionPress(clip.id)}
        />
      ))}
    </View>
  )
}

/**
 * `Record` makes the compiler ask for an entry here when a track type is added.
 */
const ICONS: Record<EditorTrackType, {Icon: IconComponent; color: string}> = {
  video: {Icon: FilmIcon, color: C.textTertiary},
  audio: {Icon: MusicIcon, color: C.textTertiary},
  text: {Icon: TextToolIcon, color: C.textTertiary},
  overlay: {Icon: StickerIcon, color: C.textTertiary},
}

export function TrackIcon({type}: {type: EditorTrackType}) {
  const {Icon, color} = ICONS[type]
  return <Icon size={14} fill={color} />
}

/**
 * The side before the turn of 45 degrees; from corner to corner the diamond spans about 17.
 */
const DIAMOND = 12

interface DiamondProps {
  /**
   * The moment that the diamond is centred on, not its left edge.
   */
  positionMs: number
  pixelsPerMs: number
  height: number
  onPress: () => void
}

/** Between two clips: how one passes into the next. */
export function TransitionDiamond({positionMs, pixelsPerMs, height, onPress}: DiamondProps) {
  const {t} = useLingui()
  // The touch area reaches 12 past each side, as the diamond alone is small for a finger. A touch
  // that travels more than 10 is no longer a tap.
  const tap = useTapGesture({
    maxDistance: 10,
    hitSlop: 12,
    // This runs as a worklet on the UI thread, while `onPress` is an ordinary function of the
    // React Native thread, so it has to be scheduled there and not called directly.
    onActivate: () => {
      'worklet'
      scheduleOnRN(onPress)
    },
  })
  // Half the size is taken off to centre the diamond: at 2000 ms, 0.1 pixels per ms and a height
  // of 48, left is 200 - 6 = 194 and top is (48 - 12) / 2 = 18. The accessibility action calls
  // `onPress` by itself, without the tap gesture.
  return (
    <GestureDetector gesture={tap}>
      <View
        accessible
        role="button"
        accessibilityLabel={t`Transition`}
        accessibilityActions={[{name: 'activate'}]}
        onAccessibilityAction={onPress}
        style={[
          styles.diamond,
          {left: positionMs * pixelsPerMs - DIAMOND / 2, top: (height - DIAMOND) / 2},
        ]}
      />
    </GestureDetector>
  )
}

/**
 * The icon stands 26 to the left of the row, outside its box, so whatever holds the row must leave
 * room there and not cut it off.
 */
const styles = StyleSheet.create({
  row: {backgroundColor: 'rgba(255,255,255,0.04)', borderRadius: 7},
  icon: {position: 'absolute', left: -26, justifyContent: 'center'},
  diamond: {
    ...{position: 'absolute', zIndex: 2, width: DIAMOND, height: DIAMOND, borderRadius: 2},
    ...{backgroundColor: '#FFFFFF', transform: [{rotate: '45deg'}]},
    boxShadow: '0 0 0 1.5px rgba(0,0,0,0.5)',
  },
})

/*
 * Lays out one track: its icon, its clips and, on a video track, the marks of the transitions. The
 * clips are put in order first, because neighbours are found by index from there on. A transition
 * beside the selected clip is handed to that clip's handle where the handle would cover it, and
 * the row draws the others itself. What a clip reports gets its id added here on the way up.
 */
import {StyleSheet, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {
  type EditorClip,
  type EditorTrack,
  type EditorTrackType,
  endOf,
} from '@/lib/video-editor/composition'
import {C} from '@/lib/video-editor/constants'
import {inOrder} from '@/lib/video-editor/timeline-rules'
import {FilmIcon, MusicIcon, StickerIcon, TextToolIcon} from '../frame/icons'
import {clipsWithTransition, getTrackHeight} from './measures'
import {TimelineClip} from './TimelineClip'
import {TransitionDiamond} from './TransitionDiamond'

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
  const clips = inOrder(track.clips)
  // Needs the ordered clips, as each is compared with the one after it. Tracks of other types have
  // no transitions.
  const transitions = track.type === 'video' ? clipsWithTransition(clips) : []
  /** The clip before, where its transition lies under the handle at this one's start. */
  const passingInto = (index: number) => {
    // For the first clip, and for the -1 of a selection that isn't on this track, this index lies
    // outside the array. `before` is then undefined, and so is the answer.
    const before = clips[index - 1]
    const clip = clips[index]
    // The two clips must touch or overlap. If one ends at 1000 ms and the next starts at 1400,
    // there is a transition, but it stands at 1000, away from the next clip's edge, and remains
    // the row's to draw.
    const isThere = before && clip && transitions.includes(before) && endOf(before) >= clip.startMs
    return isThere ? before : undefined
  }
  const chosen = clips.findIndex(({id}) => id === selectedClipId)
  // The clips whose transitions the selected clip's handles may show: itself and the one before.
  // The row leaves these out below, or a mark would be drawn twice. Undefined entries match no
  // clip.
  const held = [clips[chosen], passingInto(chosen)]
  // No clip gives no function, and without a function a handle draws no mark.
  const pressOf = (clip: EditorClip | undefined) => clip && (() => onTransitionPress(clip.id))
  return (
    <View style={[styles.row, {height, width: contentWidth}]}>
      <View style={[styles.icon, {height}]}>
        <TrackIcon type={track.type} />
      </View>
      {clips.map((clip, index) => (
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
          onStartTransition={pressOf(passingInto(index))}
          onEndTransition={pressOf(transitions.includes(clip) ? clip : undefined)}
        />
      ))}
      {transitions
        .filter(clip => !held.includes(clip))
        .map(clip => (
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
 * Typed as a record over the track types, so a new type doesn't compile until it has an icon here.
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
 * The icon hangs 34 points to the left of the row, so the row must not cut off what overflows it.
 */
const styles = StyleSheet.create({
  row: {backgroundColor: 'rgba(255,255,255,0.04)', borderRadius: 7},
  icon: {position: 'absolute', left: -34, justifyContent: 'center'},
})

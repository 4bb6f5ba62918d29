/*
 * Draws the texts of the composition and the draft being typed, both through the same movable
 * frame and text component, so that a draft looks as it will when it stands. A placed text is
 * wrapped in its animation, which follows the playhead while playing and rests in its whole state
 * otherwise. Moving a text writes to its clip, moving the draft to the draft's style.
 */
import {type ReactNode, useEffect} from 'react'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {type EditorTextClip, isUnder} from '@/lib/video-editor/composition'
import {selectClip, setDraftText, updateClip, useEditorStore} from '@/state/video-editor/store'
import {CanvasText} from './CanvasText'
import {type Canvas, Movable} from './Movable'
import {getTextAnimationStyle, textProgress} from './text-animation'

/** The playhead is written about so often; the animation runs on between. */
const STEP_MS = 125

interface Props {
  clip: EditorTextClip
  canvas: Canvas
  /** A selected one lets a tap through: it may lie over the sign for playing. */
  onCanvasTap: () => void
}

export function TextOverlay({clip, canvas, onCanvasTap}: Props) {
  const isSeen = useEditorStore(state => isUnder(clip, state.currentTimeMs))
  const isSelected = useEditorStore(state => state.selectedClipId === clip.id)
  const isRewritten = useEditorStore(state => state.rewrittenClipId === clip.id)
  const {id, text, style} = clip
  // A text being rewritten is left out, so that its old words don't show beside the draft.
  if (!isSeen || isRewritten) return null
  // The position is part of the style, so a move writes the whole style back with only those two
  // values changed.
  const {positionX, positionY} = style
  return (
    <Movable
      canvas={canvas}
      positionX={positionX}
      positionY={positionY}
      scale={1}
      rotation={0}
      label={text}
      isSelected={isSelected}
      onPlace={to =>
        updateClip(id, {style: {...style, positionX: to.positionX, positionY: to.positionY}})
      }
      onTap={() => (isSelected ? onCanvasTap() : selectClip(id))}
    >
      <Moving clip={clip}>
        <CanvasText text={text} style={style} canvasWidth={canvas.width} />
      </Moving>
    </Movable>
  )
}

/** Standing still, a text is whole, so that it can be seen and moved. */
function Moving({clip, children}: {clip: EditorTextClip; children: ReactNode}) {
  const {animation} = clip.style
  // Progress counts towards the end of the animation: a fade-out is whole at 0, the others at 1.
  const settled = animation === 'fade-out' ? 0 : 1
  // Undefined while nothing plays, so a resting text doesn't render again as the playhead is
  // dragged.
  const time = useEditorStore(state =>
    state.isPlaying && animation !== 'none' ? state.currentTimeMs : undefined,
  )
  const progress = useSharedValue(settled)
  useEffect(() => {
    // Setting a plain value also ends a glide that is still under way.
    if (time === undefined) return progress.set(settled)
    // Each write of the playhead first corrects the progress, then glides evenly to where it
    // should be 125 ms later. Without the correction a late write would leave the text out of
    // step.
    progress.set(textProgress(clip, time))
    const next = {duration: STEP_MS, easing: Easing.linear}
    progress.set(withTiming(textProgress(clip, time + STEP_MS), next))
  }, [clip, time, settled, progress])
  const look = useAnimatedStyle(() => getTextAnimationStyle(animation, progress.get()))
  return <Animated.View style={look}>{children}</Animated.View>
}

/** What is being typed, where it will stand. */
export function DraftText({canvas}: {canvas: Canvas}) {
  const text = useEditorStore(state => state.draftText)
  const style = useEditorStore(state => state.draftTextStyle)
  // An empty draft draws nothing, so there is no empty frame to take touches.
  if (!text || !style) return null
  const {positionX, positionY} = style
  return (
    <Movable
      canvas={canvas}
      positionX={positionX}
      positionY={positionY}
      scale={1}
      rotation={0}
      label={text}
      isSelected
      onPlace={to =>
        setDraftText(text, {...style, positionX: to.positionX, positionY: to.positionY})
      }
      onTap={() => {}}
    >
      <CanvasText text={text} style={style} canvasWidth={canvas.width} />
    </Movable>
  )
}

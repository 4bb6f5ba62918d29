/*
 * Measures the room it is given, fits the composition's shape into it and stacks picture, tap
 * surface, play sign, stickers, texts and failure notice on that canvas. Taps only change the
 * store; playback, started by an effect for as long as the player stays the same, listens to the
 * store and moves the playhead there. The measured canvas is handed down, so that what lies on it
 * can be sized and placed to match.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
} from 'react-native-reanimated'
import {atoms as a} from '@/components/theme'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import {clipsOf} from '@/lib/video-editor/composition'
import {ANIM, S} from '@/lib/video-editor/constants'
import {useVideoPlayer} from '@/platform/video-players'
import {
  getEditorState,
  selectClip,
  setPlaying,
  togglePlay,
  useEditorStore,
} from '@/state/video-editor/store'
import type {Canvas} from './Movable'
import {PlayIcon} from './overlays'
import {Picture, PictureFailure} from './Picture'
import {startPlayback} from './playback'
import {StickerOverlay} from './StickerOverlay'
import {DraftText, TextOverlay} from './TextOverlay'

const spring = {damping: ANIM.springDamping, stiffness: ANIM.springStiffness}

/** The largest canvas of this shape that fits. */
const fitInto = (shape: Canvas, room: Canvas): Canvas => {
  // The tighter side decides. A shape of 1080 by 1920 in a room of 300 by 400 takes 400 / 1920,
  // not 300 / 1080, and becomes 225 by 400.
  const scale = Math.min(room.width / shape.width, room.height / shape.height)
  return {width: shape.width * scale, height: shape.height * scale}
}

/** The composition as it stands at the playhead. A tap plays and stops it. */
export function PreviewPlayer() {
  const {t} = useLingui()
  const isInFront = useIsVideoInFront()
  const player = useVideoPlayer(isInFront)
  const isPlaying = useEditorStore(state => state.isPlaying)
  const isEditing = useEditorStore(state => state.activeTool !== 'none')
  const width = useEditorStore(state => state.composition.width)
  const height = useEditorStore(state => state.composition.height)
  const [room, setRoom] = useState<Canvas>()
  // Undefined until the first layout has been measured; nothing is drawn before that.
  const canvas = room && fitInto({width, height}, room)

  // Leaving the front stops playing, and coming back does not start it again.
  useEffect(() => {
    if (!isInFront) setPlaying(false)
  }, [isInFront])
  // What startPlayback returns serves as the cleanup, so playback on an old player ends before it
  // begins on a new one.
  useEffect(() => player && startPlayback(player), [player])

  const bounce = useSharedValue(1)
  const bouncing = useAnimatedStyle(() => ({transform: [{scale: bounce.get()}]}))
  // Tapping a selected sticker or text ends here too, so it plays and stops like a tap on the bare
  // canvas.
  const handleCanvasTap = () => {
    // Read from the store when the tap comes. While a tool is open, a tap neither plays nor drops
    // the selection.
    if (getEditorState().activeTool !== 'none') return
    selectClip(null)
    bounce.set(withSequence(withSpring(ANIM.tapBounceScale, spring), withSpring(1, spring)))
    togglePlay()
  }

  // Later children lie on top: stickers and texts get a touch before the tap surface does, and the
  // failure notice before them all.
  return (
    <View
      style={styles.room}
      onLayout={({nativeEvent: {layout}}) => {
        const inner = {width: layout.width - 2 * S.lg, height: layout.height - 2 * S.sm}
        // A room no larger than its margins would give a zero or negative scale, so the canvas is
        // taken away instead.
        setRoom(inner.width > 0 && inner.height > 0 ? inner : undefined)
      }}
    >
      {canvas && (
        <Animated.View testID="editorCanvas" style={[styles.canvas, canvas, bouncing]}>
          <Picture canvas={canvas} player={player} />
          <Pressable
            role="button"
            accessibilityLabel={isPlaying ? t`Pause` : t`Play`}
            onPress={handleCanvasTap}
            style={StyleSheet.absoluteFill}
          />
          <PlayIcon visible={!isPlaying && !isEditing} />
          <Overlays canvas={canvas} onCanvasTap={handleCanvasTap} />
          <PictureFailure player={player} />
        </Animated.View>
      )}
    </View>
  )
}

/**
 * Stickers come first, so texts lie over them. Each clip has its component mounted throughout;
 * that component decides by the playhead whether it draws.
 */
function Overlays(shared: {canvas: Canvas; onCanvasTap: () => void}) {
  const texts = useEditorStore(state => clipsOf(state.composition.tracks, 'text'))
  const stickers = useEditorStore(state => clipsOf(state.composition.tracks, 'overlay'))
  return (
    <>
      {stickers.map(
        clip => clip.type === 'sticker' && <StickerOverlay key={clip.id} clip={clip} {...shared} />,
      )}
      {texts.map(
        clip => clip.type === 'text' && <TextOverlay key={clip.id} clip={clip} {...shared} />,
      )}
      <DraftText canvas={shared.canvas} />
    </>
  )
}

const styles = StyleSheet.create({
  room: {...a.flex_1, ...a.align_center, ...a.justify_center, ...a.overflow_hidden, minHeight: 0},
  canvas: {...a.overflow_hidden, backgroundColor: '#000000', borderRadius: 10},
})

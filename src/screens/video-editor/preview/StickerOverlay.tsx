/*
 * Shows one sticker while the playhead is within its clip, and writes its new placement to the
 * store when it is moved. The first tap selects it; a tap on a selected one goes on to the canvas.
 */
import {StyleSheet, Text} from 'react-native'
import {type EditorStickerClip, isUnder} from '@/lib/video-editor/composition'
import {selectClip, updateClip, useEditorStore} from '@/state/video-editor/store'
import {type Canvas, Movable} from './Movable'

/** On a canvas that is 360 wide. */
const SIZE = 72

interface Props {
  clip: EditorStickerClip
  canvas: Canvas
  onCanvasTap: () => void
}

export function StickerOverlay({clip, canvas, onCanvasTap}: Props) {
  const isSeen = useEditorStore(state => isUnder(clip, state.currentTimeMs))
  const isSelected = useEditorStore(state => state.selectedClipId === clip.id)
  const {id, emoji, positionX, positionY, scale, rotation} = clip
  if (!isSeen) return null
  // The emoji grows with the canvas, so that it keeps its share of the picture: on one 270 wide it
  // is 72 * 270 / 360 = 54, with a line height of 67.5.
  const fontSize = (SIZE * canvas.width) / 360
  return (
    <Movable
      canvas={canvas}
      positionX={positionX}
      positionY={positionY}
      scale={scale}
      rotation={rotation}
      label={emoji}
      isSelected={isSelected}
      canTurn
      onPlace={placement => updateClip(id, placement)}
      onTap={() => (isSelected ? onCanvasTap() : selectClip(id))}
    >
      <Text
        allowFontScaling={false}
        style={[styles.emoji, {fontSize, lineHeight: fontSize * 1.25}]}
      >
        {emoji}
      </Text>
    </Movable>
  )
}

const styles = StyleSheet.create({emoji: {textAlign: 'center'}})

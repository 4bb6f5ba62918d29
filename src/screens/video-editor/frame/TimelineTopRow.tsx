/*
 * Draws the row with shortcuts to the audio tool on one side, undo and redo in the middle, and
 * adding a clip on the other side. Whether a step back or forth exists is read from the store, and
 * a button without one is faded and disabled. RowButton gives them all the same haptic tap, touch
 * area and look.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {MusicNote_Stroke2_Corner0_Rounded as MusicNote} from '@/components/icons/MusicNote'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {C, S} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {addClip} from '@/state/video-editor/add-clip'
import {canRedo, canUndo, redo, undo, useEditorStore} from '@/state/video-editor/store'
import {ToolText} from '../ToolText'
import {RedoIcon, UndoIcon} from './icons'
import {openTool} from './open-tool'

/** Above the timeline: what is added to it, and the steps back and forth. */
export function TimelineTopRow() {
  const {t} = useLingui()
  const {row, mirror} = useReading()
  // canUndo and canRedo serve as selectors, so the buttons are judged anew from the store's state
  // and need no flags of their own.
  const isUndoable = useEditorStore(canUndo)
  const isRedoable = useEditorStore(canRedo)
  // Volume and sound lead to the same tool; the two buttons differ in icon, label and caption.
  const openAudio = () => openTool('audio')
  return (
    <View style={[row, styles.row]}>
      <RowButton label={t`Volume`} onPress={openAudio}>
        <Speaker size={16} fill={C.textSecondary} />
      </RowButton>
      <RowButton label={t`Add sound`} caption={t`Sound`} onPress={openAudio}>
        <MusicNote size={14} fill={C.textSecondary} />
      </RowButton>
      <View style={[a.flex_1, row, a.justify_center, a.gap_xl]}>
        <RowButton label={t`Undo`} isOff={!isUndoable} onPress={undo}>
          <UndoIcon size={20} fill={C.textPrimary} style={mirror} />
        </RowButton>
        <RowButton label={t`Redo`} isOff={!isRedoable} onPress={redo}>
          <RedoIcon size={20} fill={C.textPrimary} style={mirror} />
        </RowButton>
      </View>
      <RowButton label={t`Add clip`} caption={t`Add`} onPress={addClip}>
        <Plus size={16} fill={C.textSecondary} />
      </RowButton>
    </View>
  )
}

/**
 * The label is what a screen reader says; the caption is the short visible text, and without it
 * the button is just its icon.
 */
interface Props {
  label: string
  caption?: string
  isOff?: boolean
  onPress: () => void
  children: ReactNode
}

/**
 * While isOff is set the press does not fire, so there is no haptic tap either, and the opacity
 * stays at 0.3.
 */
function RowButton({label, caption, isOff = false, onPress, children}: Props) {
  const haptics = useHaptics()
  const {row} = useReading()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      disabled={isOff}
      hitSlop={8}
      onPress={() => {
        haptics('Light')
        onPress()
      }}
      style={({pressed}) => [row, styles.button, {opacity: isOff ? 0.3 : pressed ? 0.6 : 1}]}
    >
      {children}
      {caption && <ToolText style={styles.caption}>{caption}</ToolText>}
    </Pressable>
  )
}

/**
 * The minimum height of 28 grows to 44 for touch with the hitSlop of 8 above and below.
 */
const styles = StyleSheet.create({
  row: {...a.align_center, gap: S.xl, height: 40, paddingHorizontal: S.lg},
  button: {...a.align_center, gap: S.xs, minHeight: 28},
  caption: {color: C.textSecondary, fontSize: 11, fontWeight: '500'},
})

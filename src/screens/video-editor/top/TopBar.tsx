/*
 * Draws the bar at the top of the editor: the way back, the names of the sounds in use, and the
 * button that goes on to the post. Both ways out start in `useLeaveEditor`: back calls `leave`,
 * while `finish` is passed to `useFinish`, which returns `goOn`. Next and the cover's retry share
 * that `goOn`, so a second try takes the same path as the first. The sheet for a stitch opens once
 * `useFinish` hands over its props.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {ArrowRight_Stroke2_Corner0_Rounded as ArrowRight} from '@/components/icons/ArrowRight'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {clipsOf} from '@/lib/video-editor/composition'
import {C, S, SIZE, TYPE} from '@/lib/video-editor/constants'
import {soundEntries} from '@/lib/video-editor/sound-entries'
import {useIsPicking} from '@/platform/picking'
import {StitchPostSheet} from '@/screens/video-editor/Stitch/StitchPostSheet'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useEditorStore} from '@/state/video-editor/store'
import {useLeaveEditor} from '../frame/leave'
import {ToolText} from '../ToolText'
import {ExportCover} from './ExportCover'
import {useFinish} from './useFinish'

/** The ways out of the editor: back, and on to the post. */
export function TopBar() {
  const {t} = useLingui()
  const {row, mirror} = useReading()
  const haptics = useHaptics()
  const {leave, finish} = useLeaveEditor()
  // `stitch` is both the switch and the content of the sheet below: as long as it is empty there
  // is no sheet, and otherwise its fields become the sheet's props.
  const {goOn, stitch} = useFinish(finish)
  // Built from the audio clips of the composition. The entries are joined into a single line
  // below, which is cut off when it gets too long.
  const sounds = soundEntries(
    useEditorStore(({composition}) => clipsOf(composition.tracks, 'audio')),
  )
  // Asks for clips of the type video alone, so a composition of nothing but sounds doesn't open
  // the way to the post.
  const isEmpty = useEditorStore(({composition}) => !clipsOf(composition.tracks, 'video').length)
  const isExporting = useEditorStore(state => state.isExporting)
  // What is being typed or spoken is not in the video yet.
  const isTyping = useEditorStore(state => state.activeTool === 'text')
  const isRecording = useEditorStore(state => state.isRecording)
  const isPicking = useIsPicking()
  // One of these is enough to disable and dim Next. Back heeds none of them and can be pressed
  // during an export too.
  const isOff = isEmpty || isExporting || isTyping || isRecording || isPicking
  return (
    <>
      <View style={[row, styles.bar]}>
        <Pressable
          role="button"
          accessibilityLabel={t`Go back`}
          hitSlop={4}
          onPress={() => {
            haptics('Light')
            leave()
          }}
          style={({pressed}) => [styles.back, pressed && {backgroundColor: C.bgInput}]}
        >
          <ArrowLeft size={20} fill={C.textPrimary} style={mirror} />
        </Pressable>
        <ToolText numberOfLines={1} style={[TYPE.panelBody, styles.sounds]}>
          {sounds.join('  ')}
        </ToolText>
        <Pressable
          role="button"
          accessibilityLabel={t`Next`}
          disabled={isOff}
          hitSlop={4}
          onPress={() => {
            haptics('Medium')
            // The press doesn't wait for the promise; `void` marks that as meant.
            void goOn()
          }}
          style={({pressed}) => [
            row,
            styles.next,
            pressed && {backgroundColor: '#E0264C'},
            isOff && {opacity: 0.4},
          ]}
        >
          <ToolText style={styles.nextText}>{t`Next`}</ToolText>
          <ArrowRight size={16} fill={C.textPrimary} style={mirror} />
        </Pressable>
      </View>
      <ExportCover retry={goOn} />
      {stitch && <StitchPostSheet {...stitch} />}
    </>
  )
}

/**
 * The bar's height is also where `ExportCover` begins. Both read `SIZE.topBarHeight`, and a height
 * of its own here would leave a gap or an overlap. The sounds take up the room that is left, which
 * holds the two buttons at the ends.
 */
const styles = StyleSheet.create({
  bar: {
    ...a.align_center,
    gap: S.md,
    height: SIZE.topBarHeight,
    paddingHorizontal: S.lg,
  },
  back: {
    width: 36,
    height: 36,
    borderRadius: 18,
    backgroundColor: C.bgElevated,
    ...a.align_center,
    ...a.justify_center,
  },
  sounds: {...a.flex_1, ...a.text_center, color: C.textSecondary},
  next: {
    height: 36,
    borderRadius: 18,
    gap: 4,
    backgroundColor: '#FE2C55',
    ...a.align_center,
    paddingHorizontal: S.lg,
  },
  nextText: {color: C.textPrimary, fontSize: 15, fontWeight: '700'},
})

import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LiveMusicIcon} from '@/components/live/icons'
import {SHEET, SheetButton, useSheetInk} from '@/components/MirvakSheet'
import {SoundPickerContent} from '@/components/sounds/SoundPickerContent'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {liveSoundOf} from '@/state/live/room-sound'
import type {RoomSoundControls} from './ToolsSheet'

interface Props {
  sound: RoomSoundControls
  onClose: () => void
}

/** What everybody in the room hears under the voices. */
export function SoundsPage({sound: {now, play, stop}, onClose}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {bottom} = useSafeAreaInsets()
  const {ink, quiet, rule, button} = useSheetInk()
  return (
    <View style={a.flex_1}>
      <SoundPickerContent onClose={onClose} onSelectSound={sound => play(liveSoundOf(sound))} />
      {now && (
        <View
          testID="roomSound"
          style={[
            row,
            a.align_center,
            a.gap_md,
            styles.now,
            {borderTopColor: rule, paddingBottom: Math.max(12, bottom)},
          ]}
        >
          <View style={[styles.cover, a.align_center, a.justify_center, {backgroundColor: button}]}>
            <LiveMusicIcon width={18} height={20} fill={quiet} />
            {!!now.cover && <Image source={now.cover} style={StyleSheet.absoluteFill} />}
          </View>
          <View style={a.flex_1}>
            <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, {color: ink}]}>
              {now.title || t`Original sound`}
            </Text>
            <Text numberOfLines={1} style={[a.text_sm, {color: quiet}]}>
              {t`Plays in your live`}
            </Text>
          </View>
          <SheetButton testID="roomSoundStop" label={t`Stop`} onPress={stop} style={styles.stop} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  now: {
    paddingHorizontal: SHEET.SIDE,
    paddingTop: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  cover: {width: 44, height: 44, borderRadius: 10, overflow: 'hidden'},
  stop: {marginHorizontal: 0, minHeight: 40},
})

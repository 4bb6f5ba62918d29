/*
 * Lays the description of a picture and its two file buttons in a row over the foot of the screen.
 * The row does no work of its own: it hands each promise-returning callback to a button, which
 * runs it through its own hook and shows a loader while that hook reports it as busy.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {Download_Stroke2_Corner0_Rounded as Save} from '@/components/icons/Download'
import type {IconComponent} from '@/components/icons/template'
import {readingOf, useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  /** What is said of the picture. */
  alt: string | undefined
  /**
   * The row's lower edge lies 24 above this: an inset of 34 puts it 58 from the bottom.
   */
  bottomInset: number
  onPressSave: () => Promise<void>
  onPressShare: () => Promise<void>
}

/** At the foot of a picture: its description, and what can be done with its file. */
export function ImageFooter({alt, bottomInset, onPressSave, onPressShare}: Props) {
  const {t} = useLingui()
  // The row follows the reader's direction, while the description takes its own from its text, as
  // the two can differ.
  const {row} = useReading()
  // The flexible box stays without a description, since it pushes the buttons to the end; an empty
  // alt just leaves out the dark label.
  return (
    <View style={[row, styles.foot, {bottom: bottomInset + 24}]}>
      <View style={[a.flex_1, a.pointer_events_none]}>
        {!!alt && (
          <Text
            numberOfLines={3}
            style={[
              a.text_sm,
              a.leading_snug,
              readingOf(startsRightToLeft(alt)).textStart,
              styles.alt,
            ]}
          >
            {alt}
          </Text>
        )}
      </View>
      <FileButton label={t`Save the picture`} icon={Save} onPress={onPressSave} />
      <FileButton label={t`Share the picture`} icon={Share} onPress={onPressShare} />
    </View>
  )
}

interface ButtonProps {
  label: string
  icon: IconComponent
  onPress: () => Promise<void>
}

/** The picture is fetched first, which can take a while. */
function FileButton({label, icon: Icon, onPress}: ButtonProps) {
  // Each button holds its own state, so saving does not make the share button look busy.
  const {isBusy, once} = useOnce()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      aria-busy={isBusy}
      hitSlop={4}
      onPress={() => once(onPress)}
      style={({pressed}) => [styles.button, pressed && {opacity: 0.7}]}
    >
      {isBusy ? <Loader size="sm" fill="#FFFFFF" /> : <Icon width={20} fill="#FFFFFF" />}
    </Pressable>
  )
}

/**
 * The foot and the box of the description take no touches themselves, so a drag can begin there
 * and still move the picture.
 */
const styles = StyleSheet.create({
  foot: {
    position: 'absolute',
    left: 16,
    right: 16,
    gap: 8,
    pointerEvents: 'box-none',
    ...a.align_end,
  },
  alt: {
    ...a.self_start,
    ...a.overflow_hidden,
    padding: 10,
    borderRadius: 10,
    backgroundColor: 'rgba(0,0,0,0.55)',
    color: '#FFFFFF',
  },
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    backgroundColor: '#00000077',
    ...a.align_center,
    ...a.justify_center,
  },
})

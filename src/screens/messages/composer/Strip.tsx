/*
 * Lays out the row that the reply, the quoted post and the staged file share: their content at the
 * left of a cross, or as the reading direction has it. The content takes all the width that the
 * cross leaves, so long texts in it have to shrink or be cut. Strip keeps no state; onClose has to
 * make the caller stop rendering it.
 */
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /** What the cross does. */
  closeLabel: string
  onClose: () => void
  children: ReactNode
}

/** What goes along with the next message, above the field. */
export function Strip({closeLabel, onClose, children}: Props) {
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <View style={[reading.row, a.align_center, a.gap_md, a.px_md, {paddingTop: 10}]}>
      <View style={[reading.row, a.flex_1, a.align_center, {gap: 10}]}>{children}</View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={closeLabel}
        hitSlop={HITSLOP_10}
        onPress={onClose}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          a.rounded_full,
          atoms.bg_contrast_50,
          {width: 28, height: 28, opacity: pressed ? 0.6 : 1},
        ]}
      >
        <Close size="xs" fill={atoms.text_contrast_medium.color} />
      </Pressable>
    </View>
  )
}

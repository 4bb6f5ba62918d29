import type {ComponentProps} from 'react'
import {Pressable, type ViewStyle} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

export const CHIP_SIZES = {
  small: {height: 32, text: a.text_xs},
  medium: {height: 36, text: a.text_sm},
}
export const CHIP_SLOP = {top: 6, bottom: 6}

interface Props extends Omit<ComponentProps<typeof Pressable>, 'style' | 'children'> {
  name?: string
  isChosen: boolean
  size?: keyof typeof CHIP_SIZES
  /** The look of a chip that is not chosen, in place of the quiet ground. */
  rest?: ViewStyle
}

/** One name of a row of them. Where it holds, text and ground change places. */
export function ChoiceChip({name, isChosen, size = 'medium', rest, ...pressing}: Props) {
  const {text, bg} = useTheme().atoms
  const quiet = useQuietGround()
  const {height, text: letters} = CHIP_SIZES[size]
  return (
    <Pressable
      aria-selected={isChosen}
      hitSlop={CHIP_SLOP}
      {...pressing}
      style={({pressed}) => [
        a.justify_center,
        a.px_md,
        a.py_xs,
        a.rounded_md,
        {minHeight: height, maxWidth: 260},
        rest ?? quiet,
        isChosen && {backgroundColor: text.color, borderColor: text.color},
        pressed && {opacity: 0.7},
      ]}
    >
      <Text
        numberOfLines={1}
        style={[
          letters,
          a.font_semi_bold,
          a.tabular,
          isChosen ? {color: bg.backgroundColor} : text,
        ]}
      >
        {name}
      </Text>
    </Pressable>
  )
}

import {Pressable, type ViewStyle} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const SIZES = {
  small: {height: 32, end: 40, text: a.text_xs},
  medium: {height: 36, end: 44, text: a.text_sm},
}
const HIT_SLOP = {top: 6, bottom: 6}

interface Props<Key extends string> {
  size: keyof typeof SIZES
  choices: readonly {key: Key; name?: string}[]
  chosen: Key
  onChoose: (key: Key) => void
  /** What the plus behind the last one does. */
  more?: {label: string; onPress: () => void; testID?: string}
  accessibilityLabel?: string
  /** What a press on a name does. */
  hint?: (name: string) => string
  /** Each has it, with its place in the row. */
  testID?: string
  style?: ViewStyle
}

/** A row of names of which one holds, and the way to others. */
export function ChoiceChips<Key extends string>(props: Props<Key>) {
  const {size, choices, chosen, onChoose, more, accessibilityLabel, hint, testID, style} = props
  const {atoms} = useTheme()
  const quiet = useQuietGround()
  const {height, end, text} = SIZES[size]
  return (
    <DraggableScrollView
      role="tablist"
      accessibilityLabel={accessibilityLabel}
      current={choices.findIndex(({key}) => key === chosen)}
      contentContainerStyle={[a.gap_sm, a.px_lg, style]}
    >
      {choices.map(({key, name}, index) => {
        const isChosen = key === chosen
        return (
          <Pressable
            key={key}
            testID={testID && `${testID}-${index}`}
            role="tab"
            accessibilityHint={name && hint?.(name)}
            aria-selected={isChosen}
            hitSlop={HIT_SLOP}
            onPress={() => onChoose(key)}
            style={({pressed}) => [
              a.justify_center,
              a.px_md,
              a.rounded_md,
              isChosen ? atoms.bg_contrast_975 : quiet,
              {height, maxWidth: 220},
              pressed && {opacity: 0.7},
            ]}
          >
            <Text
              numberOfLines={1}
              style={[
                text,
                a.font_semi_bold,
                isChosen ? atoms.text_inverted : atoms.text_contrast_high,
              ]}
            >
              {name}
            </Text>
          </Pressable>
        )
      })}
      {more && (
        <Pressable
          testID={more.testID}
          role="button"
          accessibilityLabel={more.label}
          hitSlop={HIT_SLOP}
          onPress={more.onPress}
          style={({pressed}) => [
            a.align_center,
            a.justify_center,
            a.rounded_md,
            quiet,
            {height, width: end},
            pressed && {opacity: 0.7},
          ]}
        >
          <Plus size="sm" fill={atoms.text_contrast_high.color} />
        </Pressable>
      )}
    </DraggableScrollView>
  )
}

import {Pressable, type ViewStyle} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a, useTheme} from '@/components/theme'
import {CHIP_SIZES, CHIP_SLOP, ChoiceChip} from './ChoiceChip'

const MORE = {small: 40, medium: 44}

interface Props<Key extends string> {
  size: keyof typeof CHIP_SIZES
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
  return (
    <DraggableScrollView
      role="tablist"
      accessibilityLabel={accessibilityLabel}
      current={choices.findIndex(({key}) => key === chosen)}
      contentContainerStyle={[a.gap_sm, a.px_lg, style]}
    >
      {choices.map(({key, name}, index) => (
        <ChoiceChip
          key={key}
          testID={testID && `${testID}-${index}`}
          role="tab"
          accessibilityHint={name && hint?.(name)}
          size={size}
          name={name}
          isChosen={key === chosen}
          onPress={() => onChoose(key)}
        />
      ))}
      {more && (
        <Pressable
          testID={more.testID}
          role="button"
          accessibilityLabel={more.label}
          hitSlop={CHIP_SLOP}
          onPress={more.onPress}
          style={({pressed}) => [
            a.align_center,
            a.justify_center,
            a.rounded_md,
            quiet,
            {minHeight: CHIP_SIZES[size].height, width: MORE[size]},
            pressed && {opacity: 0.7},
          ]}
        >
          <Plus size="sm" fill={atoms.text_contrast_high.color} />
        </Pressable>
      )}
    </DraggableScrollView>
  )
}

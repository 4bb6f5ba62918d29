/*
 * A rounded button that shows by its fill, weight and ink whether it is the chosen one. It keeps
 * no state: the parent passes `active` and has to change it after onPress.
 */
import {Button} from '@/components/Button/Button'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  label: string
  active?: boolean
  onPress: () => void
}

/** One of a few words to choose from. */
export function Chip({label, active = false, onPress}: Props) {
  const {atoms, palette} = useTheme()
  // Ground and ink change together, as the white letters are meant for primary_500 alone.
  return (
    <Button
      label={label}
      aria-selected={active}
      hitSlop={4}
      style={[CHIP, active ? {backgroundColor: palette.primary_500} : atoms.bg_contrast_25]}
      onPress={onPress}
    >
      <Text
        numberOfLines={1}
        style={
          active
            ? {fontSize: 14, fontWeight: '700', color: '#fff'}
            : {fontSize: 14, fontWeight: '500', color: atoms.text.color}
        }
      >
        {label}
      </Text>
    </Button>
  )
}

/**
 * With the hitSlop of 4 above and below, a finger has at least 46 to hit.
 */
const CHIP = {...a.rounded_full, ...a.px_lg, minHeight: 38, maxWidth: '100%'} as const

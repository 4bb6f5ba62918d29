import {ChoiceChip} from '@/components/controls/ChoiceChip'
import {useIslandPress} from '@/components/island/press'
import {circleTint} from '@/components/island/tint'
import {useTheme} from '@/components/theme'

interface Props {
  label: string
  on: boolean
  onPress: () => void
  testID?: string
}

/** One choice of a row of them, on a page or an island of the library. */
export function Chip({label, on, onPress, testID}: Props) {
  const theme = useTheme()
  const press = useIslandPress()
  return (
    <ChoiceChip
      testID={testID}
      role="button"
      accessibilityLabel={label}
      name={label}
      isChosen={on}
      rest={{backgroundColor: circleTint(theme)}}
      {...press(onPress)}
    />
  )
}

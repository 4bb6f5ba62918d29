import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {TimesLarge_Stroke2_Corner0_Rounded as Clear} from '@/components/icons/TimesLarge'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  label?: string
  value: string
  onChange: (text: string) => void
  testID?: string
  autoFocus?: boolean
}

/** Finds a name, and is emptied with one tap. */
export function SearchInput({label, value, onChange, testID, autoFocus}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <TextField.Root>
      <TextField.Icon icon={Glass} />
      <TextField.Input
        testID={testID}
        autoFocus={autoFocus}
        label={label ?? t`Search for people`}
        value={value}
        onChangeText={onChange}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={100}
      />
      {!!value && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Clear the search`}
          hitSlop={14}
          onPress={() => onChange('')}
          style={[a.z_20, a.p_xs]}
        >
          <Clear size="sm" fill={atoms.text_contrast_medium.color} />
        </Pressable>
      )}
    </TextField.Root>
  )
}

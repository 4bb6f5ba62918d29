import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {TimesLarge_Stroke2_Corner0_Rounded as Clear} from '@/components/icons/TimesLarge'
import * as TextField from '@/components/TextField'
import type {InputProps} from '@/components/TextField/Input'
import {atoms as a, useTheme} from '@/components/theme'
import {useLetterFirst} from '@/components/useLetterFirst'
import {LONGEST_SEARCH} from '@/lib/strings/limits'

interface Props extends Omit<InputProps, 'onChangeText' | 'value'> {
  value: string
  onChangeText: (text: string) => void
  /** When it is emptied with one tap. */
  onClearText?: () => void
  /** The owner hears of each letter before it is drawn: it sends the words, or gives something up for them. */
  tellsAtOnce?: boolean
}

/** A field to search with. A letter stands in it before a list is looked through for it. */
export function SearchInput({value, onChangeText, onClearText, tellsAtOnce, ...rest}: Props) {
  const {t} = useLingui()
  const [typed, type] = useLetterFirst(value, onChangeText)
  const isHeard = tellsAtOnce || !!rest.onSubmitEditing
  const [text, change] = isHeard ? [value, onChangeText] : [typed, type]
  const {atoms} = useTheme()
  return (
    <TextField.Root>
      <TextField.Icon icon={Glass} />
      <TextField.Input
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={LONGEST_SEARCH}
        {...rest}
        value={text}
        onChangeText={change}
      />
      {/* There from the start: the first letter is answered sooner. */}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Clear the search`}
        // Hidden, it would still take what is tapped beside it.
        hitSlop={text ? 14 : 0}
        onPress={() => {
          change('')
          onClearText?.()
        }}
        style={[a.z_20, a.p_xs, !text && {display: 'none'}]}
      >
        <Clear size="sm" fill={atoms.text_contrast_medium.color} />
      </Pressable>
    </TextField.Root>
  )
}

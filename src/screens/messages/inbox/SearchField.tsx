import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {Pressable, StyleSheet, TextInput, type TextInputInstance, View} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {TimesLarge_Stroke2_Corner0_Rounded as Clear} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {atoms as a, resolveTextStyle, useAlf} from '@/components/theme'
import {useLetterFirst} from '@/components/useLetterFirst'
import {LONGEST_SEARCH} from '@/lib/strings/limits'
import {hasArabicChars} from '@/locale/direction'
import {useTint} from './tint'

interface Props {
  value: string
  onChange: (text: string) => void
}

/** Finds chats and what was said in them. */
export function SearchField({value: asked, onChange}: Props) {
  const [value, change] = useLetterFirst(asked, onChange)
  const {t} = useLingui()
  const {theme, fonts} = useAlf()
  const reading = useReading()
  const tint = useTint('strong')
  const field = useRef<TextInputInstance>(null)
  const {text, text_contrast_medium: faint} = theme.atoms
  const placeholder = t`Search`
  return (
    <View style={[reading.row, styles.field, tint]}>
      <Glass size="md" fill={faint.color} />
      <TextInput
        ref={field}
        testID="chatsSearch"
        accessibilityLabel={t`Search chats and messages`}
        placeholder={placeholder}
        placeholderTextColor={faint.color}
        value={value}
        onChangeText={change}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={LONGEST_SEARCH}
        style={resolveTextStyle(
          {...a.flex_1, ...a.text_md, ...text, ...reading.typed, ...styles.input},
          fonts,
          hasArabicChars(value || placeholder),
        )}
      />
      {!!value && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Clear the search`}
          hitSlop={14}
          onPress={() => change('')}
        >
          <Clear size="sm" fill={faint.color} />
        </Pressable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  field: {
    height: 44,
    marginHorizontal: 16,
    marginBottom: 12,
    paddingHorizontal: 14,
    borderRadius: 22,
    alignItems: 'center',
    gap: 10,
  },
  input: {minWidth: 0, height: 44, paddingVertical: 0, outlineWidth: 0, outlineStyle: 'solid'},
})

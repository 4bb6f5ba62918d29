/*
 * Draws a pill with the language that posts are searched in, and a list to choose another from.
 * The named languages are gathered once, when the module loads; the component puts the entry for
 * any language before them. The choice itself is the parent's: onChange reports it, and the pill
 * changes when value comes back.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {Translate} from '@/components/icons/Translate'
import {useReading} from '@/components/kit/reading'
import * as Select from '@/components/Select'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {APP_LANGUAGES} from '@/locale/helpers'
import {byShortCode, LANGUAGES} from '@/locale/languages'

/** Those of the app come first, called as their readers call them. */
const named = byShortCode([...APP_LANGUAGES, ...LANGUAGES]).map(({code2, name}) => ({
  value: code2,
  label: name,
}))

interface Props {
  /** A two-letter code, or nothing. */
  value: string
  /**
   * Choosing any language reports the same nothing that value uses for it, so the parent needs no
   * special case.
   */
  onChange: (lang: string) => void
}

/** The language of the posts that are looked for. */
export function SearchLanguageDropdown({value, onChange}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  // Translated in the render, so it follows the language of the app; that is why it is not part of
  // the list made at load.
  const any = t`Any language`
  // Muted while no language is chosen. Both icons and the words share this colour.
  const ink = value ? atoms.text.color : atoms.text_contrast_medium.color
  // The words on the pill fall back in steps: the name from the list, then the bare code, then any
  // language. A code such as xx that the list lacks is therefore shown as xx rather than as no
  // choice.
  return (
    <View style={[row, a.px_lg, a.py_sm]}>
      <Select.Root value={value} onValueChange={onChange}>
        <Select.Trigger label={t`Language of the posts`}>
          {({props, state}) => (
            <Pressable
              {...props}
              testID="searchLanguage"
              accessibilityRole="button"
              hitSlop={6}
              style={[
                row,
                a.align_center,
                a.gap_xs,
                a.px_md,
                a.rounded_full,
                {height: 34},
                state.pressed ? atoms.bg_contrast_100 : atoms.bg_contrast_50,
              ]}
            >
              <Translate width={16} fill={ink} />
              <Text numberOfLines={1} style={[a.text_sm, a.font_semi_bold, {color: ink}]}>
                {named.find(one => one.value === value)?.label ?? (value || any)}
              </Text>
              <Down width={12} fill={ink} />
            </Pressable>
          )}
        </Select.Trigger>
        <Select.Content
          label={t`Language of the posts`}
          items={[{value: '', label: any}, ...named]}
          renderItem={({value: code, label}) => (
            <Select.Item value={code} label={label}>
              <Select.ItemIndicator />
              <Select.ItemText>{label}</Select.ItemText>
            </Select.Item>
          )}
        />
      </Select.Root>
    </View>
  )
}

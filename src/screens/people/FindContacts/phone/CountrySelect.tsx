/*
 * Lets the user pick the country whose calling code goes before a phone number. The trigger shows
 * only flag and code, while the open list shows flag, translated name and code, sorted by name.
 * The chosen value belongs to the caller and comes back through onChange. Names come from a table
 * of messages, which are translated while rendering.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui as useTranslate} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {ChevronBottom_Stroke2_Corner0_Rounded as ChevronBottom} from '@/components/icons/ChevronBottom'
import {useKitRTL} from '@/components/kit/direction'
import {readingOf} from '@/components/kit/reading'
import * as Select from '@/components/Select'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {flagOf} from '@/lib/money/payout-countries/countries'
import {FIND_CONTACTS_COUNTRIES} from '@/lib/people/find-contacts'
import {callingCodeOf} from '@/lib/people/phone-numbers'
import {forceLTR} from '@/lib/strings/text'

/**
 * msg only marks these texts for translation, since no language is known when the module loads.
 * The component translates them with _ at each render, so they follow a change of language.
 */
const NAMES: Record<string, MessageDescriptor> = {
  US: msg`United States`,
  GB: msg`United Kingdom`,
  JP: msg`Japan`,
  CA: msg`Canada`,
  DE: msg`Germany`,
  FR: msg`France`,
  ES: msg`Spain`,
  BR: msg`Brazil`,
  KR: msg`South Korea`,
  NL: msg`Netherlands`,
  AU: msg`Australia`,
  SE: msg`Sweden`,
  IT: msg`Italy`,
  MA: msg`Morocco`,
}

/** A flag is made of Latin letters, and would turn an Arabic line round without the mark before it. */
const lineOf = (country: string, name: string, rtl: boolean) =>
  `${readingOf(rtl).either('', '\u200F')}${flagOf(country)}  ${name} ${forceLTR(callingCodeOf(country))}`

interface Props {
  /**
   * The letters of the country, such as 'US', and not its calling code; onChange gives back the
   * same kind of value.
   */
  value: string
  onChange: (countryCode: string) => void
}

/** Whose code stands before the number. A country of which there is no list entry shows when a number has it. */
export function CountrySelect({value, onChange}: Props) {
  const {t} = useLingui()
  const {_} = useTranslate()
  const {atoms} = useTheme()
  // Decides whether lineOf puts the direction mark before the flag. The calling code is forced to
  // run left to right in either case.
  const rtl = useKitRTL()
  // A country without an entry in NAMES goes by its letters: 'CH' is shown as "CH".
  const nameOf = (country: string) => (NAMES[country] ? _(NAMES[country]) : country)
  // The current value goes in first, so the select can show it even when the list lacks it; the
  // Set drops it again where the list has it too. Sorting comes after naming, because the order
  // depends on the translated labels.
  const items = [...new Set([value, ...FIND_CONTACTS_COUNTRIES])]
    .map(country => ({value: country, label: nameOf(country)}))
    .sort((one, other) => one.label.localeCompare(other.label))
  const code = callingCodeOf(value)
  // The trigger's label says the country's name as well, which a sighted user gets from the flag
  // alone.
  return (
    <Select.Root value={value} onValueChange={onChange}>
      <Select.Trigger label={t`Country: ${nameOf(value)} ${code}`}>
        {({props}) => (
          <Pressable
            {...props}
            testID="countrySelect"
            accessibilityRole="button"
            style={({pressed}) => [
              a.flex_row,
              a.align_center,
              a.gap_xs,
              a.px_md,
              a.rounded_md,
              pressed ? atoms.bg_contrast_100 : atoms.bg_contrast_50,
              {height: 48},
            ]}
          >
            <Text emoji style={a.text_lg}>
              {flagOf(value)}
            </Text>
            <Text style={[a.text_md, a.tabular]}>{code}</Text>
            <ChevronBottom size="xs" fill={atoms.text_contrast_medium.color} />
          </Pressable>
        )}
      </Select.Trigger>
      <Select.Content
        label={t`Country`}
        items={items}
        renderItem={({value: country, label}) => (
          <Select.Item value={country} label={label}>
            <Select.ItemIndicator />
            <Select.ItemText emoji>{lineOf(country, label, rtl)}</Select.ItemText>
          </Select.Item>
        )}
      />
    </Select.Root>
  )
}

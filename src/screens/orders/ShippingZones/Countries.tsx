import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {ChevronBottom_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronBottom'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {countryChoices, countryName, findCountries, withFirst} from '@/lib/orders/address-countries'
import {useGeolocation} from '@/state/device/geolocation'

interface Props {
  chosen: readonly string[]
  onChange: (codes: string[]) => void
}

/** More are found by their names. */
const MOST_SHOWN = 20

/** The countries of a zone: a line that folds out, to add some and to take some away. */
export function Countries({chosen, onChange}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row, listed} = useReading()
  const [isOpen, setOpen] = useState(false)
  const names = listed(chosen.map(code => countryName(code, i18n.locale)))
  return (
    <View>
      <Pressable
        testID="zoneCountries"
        role="button"
        accessibilityLabel={listed([t`Countries`, names])}
        accessibilityHint={t`Shows the countries to choose from`}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_md,
          {minHeight: SHEET.ROW_H},
          pressed && {opacity: 0.6},
        ]}
      >
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text style={[a.text_md, a.font_medium]}>{t`Countries`}</Text>
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {names || t`None yet`}
          </Text>
        </View>
        <View style={isOpen && {transform: [{rotate: '180deg'}]}}>
          <Chevron size="sm" fill={atoms.text_contrast_medium.color} />
        </View>
      </Pressable>
      {isOpen && <Choices chosen={chosen} onChange={onChange} />}
    </View>
  )
}

function Choices({chosen, onChange}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {countryCode} = useGeolocation()
  const [typed, setTyped] = useState('')
  // Those that were chosen before stand first; nothing moves away under the finger.
  const [first] = useState(() => [...chosen, countryCode])
  const found = findCountries(withFirst(countryChoices(i18n.locale), first), typed)
  const toggle = (code: string) =>
    onChange(chosen.includes(code) ? chosen.filter(one => one !== code) : [...chosen, code])
  return (
    <View style={a.pb_md}>
      <Field kind="search" label={t`Search countries`} value={typed} onChangeText={setTyped} />
      {found.slice(0, MOST_SHOWN).map(({code, label}) => (
        <Choice
          key={code}
          code={code}
          label={label}
          isChosen={chosen.includes(code)}
          onPress={() => toggle(code)}
        />
      ))}
      {found.length !== 0 && found.length <= MOST_SHOWN ? null : (
        <Text style={[a.text_sm, a.py_md, atoms.text_contrast_medium]}>
          {found.length ? t`Search to find the others.` : t`No country matches.`}
        </Text>
      )}
    </View>
  )
}

interface ChoiceProps {
  code: string
  label: string
  isChosen: boolean
  onPress: () => void
}

function Choice({code, label, isChosen, onPress}: ChoiceProps) {
  const {ink, on} = useSheetInk()
  const {row} = useReading()
  return (
    <Pressable
      testID={`zoneCountry-${code}`}
      role="checkbox"
      accessibilityLabel={label}
      accessibilityHint=""
      aria-checked={isChosen}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        {minHeight: MIN_TAP},
        pressed && {opacity: 0.5},
      ]}
    >
      <Text
        numberOfLines={1}
        style={[a.flex_1, a.text_md, isChosen ? a.font_bold : a.font_medium, {color: ink}]}
      >
        {label}
      </Text>
      {isChosen && <Check size={SHEET.MARK} style={{color: on}} />}
    </Pressable>
  )
}

import {useLingui} from '@lingui/react/macro'
import {useContext, useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {InSurface} from '@/components/Button/context'
import {ChevronBottom_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronBottom'
import {useReading} from '@/components/kit/reading'
import {MirvakSheet, SHEET, useSheetGrow, useSheetHead, useSheetInk} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {ListBody} from '@/components/scroll-body/ListBody'
import {FieldNote, Field as SearchField} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {LabelText} from '@/components/TextField'
import {chromeLook} from '@/components/TextField/look'
import {atoms as a, useTheme} from '@/components/theme'
import {
  type CountryChoice,
  countryChoices,
  countryName,
  findCountries,
  withFirst,
} from '@/lib/orders/address-countries'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useGeolocation} from '@/state/device/geolocation'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  /** The country's code in capitals, or an empty text. */
  value: string
  onChange: (code: string) => void
  error?: string
}

/** The country of an address: a field that opens the list of all of them. */
export function CountryField({value, onChange, error}: Props) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const raised = useContext(InSurface)
  const chrome = chromeLook(theme, 'kit', {
    hovered: false,
    focused: false,
    invalid: !!error,
    raised,
  })
  const reading = useReading()
  const [isOpen, setOpen] = useState(false)
  const name = countryName(value, i18n.locale)
  return (
    <View>
      <LabelText>{t`Country`}</LabelText>
      <Pressable
        testID="addressCountry"
        accessibilityRole="button"
        accessibilityLabel={reading.listed([t`Country`, name])}
        accessibilityHint={error ?? t`Opens the list of countries`}
        onPress={() => setOpen(true)}
        style={({pressed}) => [styles.field, reading.row, chrome, pressed && {opacity: 0.6}]}
      >
        <Text numberOfLines={1} style={[a.flex_1, a.text_md]}>
          {name}
        </Text>
        <Chevron size="sm" fill={theme.atoms.text_contrast_medium.color} />
      </Pressable>
      <FieldNote error={error} />
      <CountrySheet
        open={isOpen}
        value={value}
        onClose={() => setOpen(false)}
        onPick={code => {
          onChange(code)
          setOpen(false)
        }}
      />
    </View>
  )
}

interface SheetProps {
  open: boolean
  value: string
  onClose: () => void
  onPick: (code: string) => void
}

const CountrySheet = ({open, onClose, ...choice}: SheetProps) => {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} onClose={onClose} label={t`Choose a country`} testID="countrySheet">
      <Countries {...choice} />
    </MirvakSheet>
  )
}

function Countries({value, onPick}: Pick<SheetProps, 'value' | 'onPick'>) {
  const {t, i18n} = useLingui()
  const playHaptic = useHaptics()
  const {countryCode} = useGeolocation()
  const {bottom} = useSafeAreaInsets()
  const {grow} = useSheetGrow()
  const [typed, setTyped] = useState('')
  useSheetHead(t`Country`)
  useEffect(grow, [grow])

  const choices = withFirst(countryChoices(i18n.locale), [value, countryCode])
  return (
    <View style={[a.flex_1, {paddingTop: SHEET.HEAD_H}]}>
      <View style={styles.search}>
        <SearchField
          kind="search"
          label={t`Search countries`}
          value={typed}
          onChangeText={setTyped}
        />
      </View>
      <ListBody
        data={findCountries(choices, typed)}
        keyExtractor={({code}) => code}
        keyboardDismissMode="on-drag"
        contentContainerStyle={{paddingBottom: bottom + 24}}
        ListEmptyComponent={<Empty sentence={t`No country matches.`} />}
        renderItem={({item}) => (
          <CountryRow
            country={item}
            selected={item.code === value}
            onPress={() => {
              playHaptic('Light')
              onPick(item.code)
            }}
          />
        )}
      />
    </View>
  )
}

interface RowProps {
  country: CountryChoice
  selected: boolean
  onPress: () => void
}

function CountryRow({country: {code, label}, selected, onPress}: RowProps) {
  const {t} = useLingui()
  const {ink} = useSheetInk()
  const {row} = useReading()
  return (
    <Pressable
      testID={`country-${code}`}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={t`Tap to choose this`}
      aria-selected={selected}
      onPress={onPress}
      style={({pressed}) => [styles.row, row, pressed && styles.pressed]}
    >
      <Text
        numberOfLines={1}
        style={[styles.name, {color: ink, fontWeight: selected ? '700' : '500'}]}
      >
        {label}
      </Text>
      {selected && <Text style={[styles.name, styles.check, {color: ink}]}>✓</Text>}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  field: {
    minHeight: 46,
    paddingVertical: 6,
    paddingHorizontal: 16,
    alignItems: 'center',
    gap: 12,
  },
  search: {paddingHorizontal: SHEET.SIDE, paddingBottom: 8},
  row: {
    minHeight: 50,
    paddingHorizontal: SHEET.SIDE,
    alignItems: 'center',
    gap: 12,
  },
  pressed: {opacity: 0.45},
  name: {flexShrink: 1, flexGrow: 1, fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE},
  check: {flexGrow: 0, fontWeight: '700'},
})

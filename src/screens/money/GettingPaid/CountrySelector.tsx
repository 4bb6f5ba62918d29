/*
 * Shows the country that a seller is paid in and the searchable list for choosing another. The
 * list logic is in useCountryList, which holds the search text and returns list props together
 * with the search field, so that a page or a dialog can place them as it likes. CountryModal is
 * the dialog form. A press on a row travels as a country code through onPress to the caller, which
 * owns the choice; nothing is saved here.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useReading} from '@/components/kit/reading'
import {useStudioHomeTheme} from '@/components/kit/tokens'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {SHEET} from '@/components/MirvakSheet'
import {Field} from '@/components/studio-kit/Field'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {
  findCountries,
  flagFor,
  type PayoutCountry,
  type PayoutKind,
} from '@/lib/money/payout-countries/countries'
import {countryChoices, countryName, withFirst} from '@/lib/orders/address-countries'

interface SelectorProps {
  /**
   * Undefined until a country is chosen: the row then invites a choice and leaves out the payout
   * line.
   */
  value?: string
  payout: PayoutKind
  onPress: () => void
}

/** The country that somebody is paid in, and the way to another one. */
export function CountrySelector({value, payout, onPress}: SelectorProps) {
  const {t, i18n} = useLingui()
  const name = value ? countryName(value, i18n.locale) : t`Choose your country`
  return (
    <Surface title={t`Your country`}>
      <Row
        testID="countrySelector"
        accessibilityLabel={t`Your country: ${name}`}
        accessibilityHint={t`Opens the list of countries`}
        leading={
          <Text emoji style={a.text_2xl}>
            {flagFor(value)}
          </Text>
        }
        chevron
        onPress={onPress}
      >
        <Text numberOfLines={1} style={[a.text_md, a.font_medium]}>
          {name}
        </Text>
        {!!value && <PayoutLine payout={payout} />}
      </Row>
    </Surface>
  )
}

/** Who pays sellers there. */
export function PayoutLine({payout}: {payout: PayoutKind}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {accentOnSubtle} = useStudioHomeTheme()
  // Every kind other than "stripe_connect" reads as paid by us, so a new payout kind needs its own
  // branch if that isn't true of it.
  return payout === 'stripe_connect' ? (
    <Text style={[a.text_sm, a.leading_snug, {color: accentOnSubtle}]}>
      {t`Paid by the card processor, straight to your bank`}
    </Text>
  ) : (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
      {t`Paid by us, the way you choose`}
    </Text>
  )
}

interface RowProps {
  country: PayoutCountry
  isChosen: boolean
  onPress: (code: string) => void
}

/** A country in the list of all. */
export function CountryRow({country: {code, name, flag, payout}, isChosen, onPress}: RowProps) {
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  return (
    <Pressable
      testID={`country-${code}`}
      role="radio"
      accessibilityLabel={name}
      aria-checked={isChosen}
      onPress={() => onPress(code)}
      style={({pressed}) => [row, styles.row, pressed && atoms.bg_contrast_25]}
    >
      <Text emoji style={a.text_2xl}>
        {flag}
      </Text>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text numberOfLines={1} style={[a.text_md, a.font_medium]}>
          {name}
        </Text>
        <PayoutLine payout={payout} />
      </View>
      {isChosen && <Check width={SHEET.MARK} fill={palette.primary_500} />}
    </Pressable>
  )
}

interface ListProps {
  /** Stands above all others. */
  first?: string
  /**
   * The code that gets the check mark. It doesn't affect the order; first does that.
   */
  chosen?: string
  onPress: (code: string) => void
}

/** What a list of all countries shows, and the field by which they are looked through. */
export function useCountryList({first, chosen, onPress}: ListProps) {
  const {t, i18n} = useLingui()
  const [search, setSearch] = useState('')
  // The search decides which countries are in, and the localized choices below decide order and
  // name. Keying the matches by code joins the two without scanning the matches for each country.
  const found = new Map(findCountries(search).map(country => [country.code, country]))
  // Named, and in order, as the app's language has them.
  const data = withFirst(countryChoices(i18n.locale), [first]).flatMap(({code, label}) => {
    // A country that the search didn't find gives an empty array, which flatMap drops. If two
    // countries match, two rows remain, in the order of the app's language. A country unknown to
    // findCountries drops out the same way.
    const country = found.get(code)
    return country ? {...country, name: label} : []
  })
  // All but field are props for a flat list. The field has to be taken out before the rest is
  // spread, as CountryModalList does.
  return {
    data,
    extraData: chosen,
    // Codes are unique in the list, since each country appears once, so rows keep their identity
    // while the search narrows.
    keyExtractor: ({code}: PayoutCountry) => code,
    // Whether a row is chosen comes from outside data, which is why chosen is also passed as
    // extraData: without it, the list could leave the old check mark standing.
    renderItem: ({item}: {item: PayoutCountry}) => (
      <CountryRow country={item} isChosen={item.code === chosen} onPress={onPress} />
    ),
    ListEmptyComponent: (
      <ListMaybePlaceholder emptyType="results" emptyMessage={t`No country matches.`} />
    ),
    field: (
      <Field
        kind="search"
        label={t`Search countries`}
        testID="countrySearch"
        value={search}
        onChangeText={setSearch}
      />
    ),
  }
}

/**
 * Leaves out first because the dialog puts the chosen country on top itself.
 */
interface ModalProps extends Omit<ListProps, 'first'> {
  control: Dialog.DialogControl
}

/** For pages that choose a country without leaving. */
export const CountryModal = ({control, ...props}: ModalProps) => (
  <Dialog.Outer control={control}>
    <Dialog.Handle />
    <CountryModalList {...props} />
  </Dialog.Outer>
)

/**
 * Separate from CountryModal because useDialogContext has to be called below Dialog.Outer, which
 * provides that context.
 */
function CountryModalList({chosen, onPress}: Omit<ModalProps, 'control'>) {
  const {close} = Dialog.useDialogContext()
  // Hands the choice to close as a callback, so that the caller's reaction is tied to the closing
  // of the dialog.
  const pick = (code: string) => close(() => onPress(code))
  const {field, ...countries} = useCountryList({first: chosen, chosen, onPress: pick})
  // The field is passed as an element and not as a function made during render, which React would
  // mount anew on each keystroke, losing the focus.
  return <Dialog.InnerFlatList {...countries} ListHeaderComponent={field} />
}

/**
 * A minimum height and not a fixed one, so that a row can grow when its two lines of text need
 * more room.
 */
const styles = StyleSheet.create({
  row: {
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 10,
    minHeight: SHEET.ROW_H,
    alignItems: 'center',
    gap: 12,
  },
})

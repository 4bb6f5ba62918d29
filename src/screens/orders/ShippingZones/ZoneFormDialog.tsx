/*
 * Edits a draft of a zone in a sheet and sends it once it is complete. The draft starts from the
 * given zone and the store's currency, and each field writes its own part of it through write. On
 * save, zoneInput either turns the draft into the input for onSave or names a fault, which is told
 * in a toast while nothing is sent. useSending runs the request and supplies the busy state and
 * the error that the sheet shows.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonIcon, ButtonText, InSurface} from '@/components/Button/Button'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetEditor, SheetSwitchRow} from '@/components/MirvakSheet'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import {Field, FieldNote} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {NewZone, ShippingZone, ZoneRate} from '@/lib/orders/api/shipping'
import {LONGEST_ZONE_NAME} from '@/lib/orders/limits'
import {draftOf, newRate, type ZoneFault, zoneInput} from '@/lib/orders/shipping-zone'
import {useOpenForm} from '@/state/kept-forms'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {Countries} from './Countries'
import {GroupTitle} from './GroupTitle'
import {RateEditor} from './RateEditor'
import {useCurrencyGap} from './words'

interface Props {
  /** The zone that is changed; none for a new one. */
  zone?: ShippingZone
  /**
   * Has to reject when saving fails, because the promise is all that this form learns of the
   * outcome.
   */
  onSave: (zone: NewZone) => Promise<void>
  onDone: () => void
}

/** Writes what sending costs, and where. */
export function ZoneFormDialog({zone, onSave, onDone}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {alignStart} = useReading()
  const {currency} = useStoreCurrency()
  // The initializer runs once, at mounting, so this stays the same object as long as the form
  // lives. The sheet's dirty flag compares the draft with it by identity, and a draft made anew on
  // each render would break that test. A store currency that arrives later does not reach it
  // either.
  const [before] = useState(() => draftOf(zone, currency))
  // The id keeps the forms of different zones apart; new zones share the key that has nothing
  // after 'zone '.
  const {form: draft, change: write} = useOpenForm(`zone ${zone?.id ?? ''}`, before)
  const {isBusy, error, send} = useSending()
  const {rates, isRestOfWorld, countries} = draft
  const gap = useCurrencyGap(rates)

  // The Record type makes the compiler ask for a sentence for each ZoneFault, so a new kind of
  // fault can't go without words.
  const faults: Record<ZoneFault, string> = {
    name: t`Give the zone a name.`,
    countries: t`Choose at least one country.`,
    rates: t`Each rate needs a price and a currency, and its days from low to high.`,
  }
  const save = () => {
    // A string is the name of a fault and anything else is the finished input, so typeof tells
    // them apart.
    const input = zoneInput(draft)
    if (typeof input === 'string') return Toast.show(faults[input], {type: 'error'})
    // onDone is handed over and not called here: called right after, it would close the sheet
    // before the request had settled.
    send(() => onSave(input), onDone)
  }
  // Binds a handler to the key of one rate. It maps over the rates that write passes in, not those
  // of this render, so two quick changes do not undo each other. With keys 1 and 2,
  // changeRate(2)({currency: 'EUR'}) alters only the second rate and keeps the first object as it
  // is.
  const changeRate = (key: number) => (changed: Partial<ZoneRate>) =>
    write(now => ({
      rates: now.rates.map(rate => (rate.key === key ? {...rate, ...changed} : rate)),
    }))

  // Rates are keyed by their own key and not by position, so removing the first leaves the inputs
  // of the others with the right rate. Removing is offered only from two rates on, which keeps the
  // last one in the form. Countries stay in the draft while the switch for the rest of the world
  // is on, and are back when it is turned off.
  return (
    <SheetEditor
      title={zone ? t`Change the zone` : t`New zone`}
      dirty={draft !== before}
      waits
      saving={isBusy}
      error={error}
      onSave={save}
      testID="saveZone"
    >
      <View style={{paddingHorizontal: SHEET.SIDE, paddingBottom: 8}}>
        <Field
          testID="zoneName"
          label={t`Name`}
          placeholder={t`Morocco, Europe, nearby`}
          value={draft.zoneName}
          maxLength={LONGEST_ZONE_NAME}
          onChangeText={zoneName => write({zoneName})}
        />
      </View>
      <SheetSwitchRow
        testID="restOfWorld"
        label={t`The rest of the world`}
        note={t`Every country that no other zone names`}
        value={isRestOfWorld}
        onChange={on => write({isRestOfWorld: on})}
      />
      <View style={[a.gap_lg, {paddingHorizontal: SHEET.SIDE}]}>
        {!isRestOfWorld && (
          <Countries chosen={countries} onChange={codes => write({countries: codes})} />
        )}
        <GroupTitle title={t`What delivery costs`} />
        {rates.map((rate, at) => (
          <View key={rate.key} style={a.gap_lg}>
            {at > 0 && <View style={[styles.line, atoms.bg_contrast_200]} />}
            <RateEditor
              rate={rate}
              onChange={changeRate(rate.key)}
              onRemove={
                rates.length > 1
                  ? () => write({rates: rates.filter(({key}) => key !== rate.key)})
                  : undefined
              }
            />
          </View>
        ))}
        <FieldNote helper={gap} />
        <View style={alignStart}>
          <InSurface.Provider value={true}>
            <Button
              testID="addRate"
              label={t`Add a rate`}
              size="small"
              color="secondary"
              onPress={() => write({rates: [...rates, newRate({currency})]})}
            >
              <ButtonIcon icon={Plus} />
              <ButtonText>{t`Add a rate`}</ButtonText>
            </Button>
          </InSurface.Provider>
        </View>
      </View>
    </SheetEditor>
  )
}

/**
 * The colour is left to the theme where the line is drawn, as a static style can't follow a change
 * of theme.
 */
const styles = StyleSheet.create({line: {height: StyleSheet.hairlineWidth}})

/*
 * Shows an administrator where a seller's money should go and records a payment made by hand. What
 * is typed stays text until it is submitted; then recordOf yields either a record to send or the
 * names of the number fields that are wrong. After sending, the outcome is told in the sheet or in
 * a toast, depending on whether the form is still being watched. The parent closes the sheet
 * through onDone.
 */
import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {PLACED, useOnce} from '@/base/useOnce'
import {CopyButton} from '@/components/controls/CopyButton'
import {Still} from '@/components/forms/Still'
import {
  SHEET,
  SheetButton,
  SheetChips,
  SheetHead,
  SheetNoteText,
  SheetScroll,
  useSheetUnsaved,
} from '@/components/MirvakSheet'
import {usePayoutMethodName} from '@/components/money/money-shell/paid-via'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {textOf} from '@/lib/errors/texts'
import type {AdminPayout} from '@/lib/money/api/admin-payouts'
import type {PayoutMethod} from '@/lib/money/api/payouts'
import {PAYOUT_METHODS, payoutMethodOf} from '@/lib/money/card-money'
import {type ManualForm, type NumberField, recordOf} from '@/lib/money/payout-countries/by-hand'
import {upperFirst} from '@/lib/strings/text'
import {useMarkPayoutPaidMutation} from '@/state/money/queries/admin-payouts'

interface Props {
  entry: AdminPayout
  /** The sheet is not on its way out. */
  isOpen: boolean
  onDone: () => void
}

/** Records that a seller was paid by hand. */
export function ManualPayoutForm({entry, isOpen, onDone}: Props) {
  const {t} = useLingui()
  const nameOf = usePayoutMethodName()
  const {mutateAsync: record} = useMarkPayoutPaidMutation()
  const {isBusy, once} = useOnce()
  // A function, asked again after the request has finished. It is given isOpen because the form
  // can still be mounted while its sheet is leaving.
  const isWatched = useIsHere(isOpen)
  // The number fields refused at the last submit; editing one takes it off the list.
  const [wrong, setWrong] = useState<NumberField[]>([])
  const [error, setError] = useState('')
  // Made once, so it stays the starting point even if entry changes. The seller's preferred method
  // is picked beforehand, or a bank transfer when no method can be read from their details.
  const [before] = useState<ManualForm>(() => ({
    platformAmount: '',
    disbursementMethod: payoutMethodOf(entry.details?.methodPreference) ?? 'bank_transfer',
    sellerCurrency: '',
    amountSellerCurrency: '',
    exchangeRate: '',
    disbursementReference: '',
    notes: '',
  }))
  const [form, setForm] = useState(before)
  // Compares the objects, not their contents: each edit makes a new form, so one that was typed in
  // counts as unsaved even after the text is deleted again.
  useSheetUnsaved(form !== before, false, isBusy)
  // The before in here is the latest state and hides the starting form of the same name.
  const change = (more: Partial<ManualForm>) => setForm(before => ({...before, ...more}))

  const submit = async () => {
    const paid = recordOf(entry, form)
    // Set on every submit, so marks from an earlier try go away once the numbers are right.
    setWrong(Array.isArray(paid) ? paid : [])
    setError('')
    // An array is a list of wrong fields, so nothing is sent and the marks explain why.
    if (Array.isArray(paid)) return
    try {
      await record(paid)
    } catch (e) {
      const words = textOf(e, t`The payment could not be recorded. Please try again.`)
      // A message inside the sheet would go unseen after it was closed, so the toast takes over.
      if (isWatched()) setError(words)
      else Toast.showError(e, words)
      return
    }
    Toast.show(t`The payment is recorded`, {type: 'success'})
    // Once this sheet is closed, the administrator may have opened it for another seller, and
    // onDone would then close that one.
    if (isWatched()) onDone()
    return PLACED
  }
  // The marks are read as plain strings because this also draws fields that aren't numbers, such
  // as notes, which are never among them.
  const field = (
    name: Exclude<keyof ManualForm, 'disbursementMethod'>,
    label: string,
    more: Omit<ComponentProps<typeof Field>, 'label'> = {},
  ) => (
    <Field
      {...more}
      label={label}
      testID={`manual-${name}`}
      value={form[name]}
      onChangeText={text => {
        change({[name]: text})
        // Clears the mark of this field alone. With the amount and the rate both wrong, editing
        // the amount leaves the rate marked.
        setWrong(before => before.filter(one => one !== name))
      }}
      error={(wrong as string[]).includes(name) ? t`Enter a number above 0, such as 12.50.` : ''}
    />
  )
  // Tested against undefined, so an amount of 0 is still written out; without an amount there is
  // no hint about the most that can be paid.
  const most = entry.amount === undefined ? undefined : writePrice(entry.amount, entry.currency)
  const number = {keyboardType: 'decimal-pad', placeholder: '0'} as const
  // The note above the button has one cause at a time: submit empties error first, and fills it
  // again only after the numbers have passed.
  return (
    <SheetScroll>
      <SheetHead title={t`Record a payment`} />
      <WhereTo entry={entry} />
      <Still isOn={isBusy}>
        <SheetChips
          label={t`How it was paid`}
          options={PAYOUT_METHODS.map(value => ({value, label: upperFirst(nameOf(value))}))}
          value={form.disbursementMethod}
          onPick={disbursementMethod => change({disbursementMethod})}
        />
        <View style={[a.gap_lg, a.pt_sm, {paddingHorizontal: SHEET.SIDE}]}>
          {field('platformAmount', t`Amount`, {
            ...number,
            prefix: entry.currency,
            helper: most && t`Up to ${most}`,
          })}
          {field('sellerCurrency', t`Currency that the seller was paid in`, {
            optional: true,
            autoCapitalize: 'characters',
            autoCorrect: false,
            maxLength: 3,
            placeholder: entry.currency,
          })}
          {field('amountSellerCurrency', t`Amount in it`, {...number, optional: true})}
          {field('exchangeRate', t`Exchange rate`, {...number, optional: true})}
          {field('disbursementReference', t`Reference of the payment`, {optional: true})}
          {field('notes', t`Notes`, {optional: true, ...TALL})}
        </View>
      </Still>
      <View style={[a.pt_lg, a.gap_sm]}>
        {!!(error || wrong.length) && (
          <SheetNoteText>{error || t`Check the numbers above.`}</SheetNoteText>
        )}
        <SheetButton
          tone="strong"
          testID="recordPayout"
          label={isBusy ? t`One moment…` : t`Record it`}
          disabled={isBusy}
          onPress={() => once(submit)}
        />
      </View>
    </SheetScroll>
  )
}

/**
 * Can stand below the form that uses it, because it is read at render, after the module has
 * loaded.
 */
const TALL = {multiline: true, style: {minHeight: 88}} as const

/** All that is needed to send the money: whoever pays copies it from here. */
function WhereTo({entry: {displayName, sellerDid, details = {}}}: {entry: AdminPayout}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const told: [keyof PayoutMethod, string][] = [
    ['beneficiaryName', t`Who receives it`],
    ['bankName', t`Bank`],
    ['accountNumber', t`Account number or IBAN`],
    ['swiftCode', t`SWIFT code`],
    ['phoneNumber', t`Phone number`],
    ['beneficiaryAddress', t`Address`],
    ['notes', t`Notes`],
  ]
  // Keeps the order above and drops what the seller left out: with only a name and a phone number,
  // two rows to copy are drawn. If nothing is left, a sentence says so instead.
  const known = told.flatMap(([name, label]) => {
    const value = details[name]
    return value ? [{name, label, value}] : []
  })
  return (
    <View style={[a.gap_md, a.pb_sm, {paddingHorizontal: SHEET.SIDE}]}>
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
        {displayName || sellerDid}
      </Text>
      {!known.length && (
        <Text style={atoms.text_contrast_medium}>{t`Has not said where to send it`}</Text>
      )}
      {known.map(({name, label, value}) => (
        <View key={name} style={a.gap_2xs}>
          <Text style={[a.text_sm, atoms.text_contrast_medium]}>{label}</Text>
          <CopyButton value={value} label={label} />
        </View>
      ))}
    </View>
  )
}

/*
 * Loads where a seller's money is sent and lets them change it. The form is mounted only when the
 * data is there, copies it into its own state once, and from then on works on that copy. Saving
 * sends the whole form, says so in a toast and leaves the page; a failure keeps the seller on the
 * form with everything they typed.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {Still} from '@/components/forms/Still'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {LoadError} from '@/components/List/LoadError'
import {SHEET, SheetChips} from '@/components/MirvakSheet'
import {MoneyShell} from '@/components/money/money-shell/MoneyShell'
import {Loading} from '@/components/studio-kit/Loading'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import type {PayoutMethod} from '@/lib/money/api/payouts'
import {
  detailsOf,
  formOf,
  isComplete,
  OFFERED_METHODS,
  type PayoutForm,
} from '@/lib/money/payout-countries/details'
import {useMethodWords} from '@/lib/money/payout-countries/words'
import {usePayoutMethodQuery, useSetupPayoutMethodMutation} from '@/state/money/queries/payouts'
import {useHaptics} from '@/state/preferences/useHaptics'
import {DetailFields} from './DetailFields'

/** Where the platform sends a seller's money. */
export function PayoutDetailsPage() {
  const {t} = useLingui()
  const {data, isError, isFetching, refetch} = usePayoutMethodQuery()
  // Data comes before the error, so a later fetch that fails doesn't take the form, and what was
  // typed in it, off the screen.
  return (
    <MoneyShell title={t`Where your money goes`} testID="payoutDetailsPage" hasFields>
      {data ? (
        <Form saved={data} />
      ) : isError && !isFetching ? (
        <LoadError
          variant="page"
          sentence={t`Your payout details could not be loaded`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={{paddingHorizontal: SHEET.SIDE}}>
          <Loading rows={5} />
        </View>
      )}
    </MoneyShell>
  )
}

function Form({saved}: {saved: PayoutMethod}) {
  const {t} = useLingui()
  // What is read anew meanwhile does not take the place of what was typed.
  const [before] = useState(() => formOf(saved))
  // Both start as the same object. Each change puts a new one in form, and before stays as it was
  // for comparison.
  const [form, setForm] = useState(before)
  const wordsOf = useMethodWords()
  const haptics = useHaptics()
  const {mutateAsync: setUp} = useSetupPayoutMethodMutation()
  const {isBusy, once} = useOnce()
  // Compared value by value, so a change that is undone no longer counts: "Ann" to "Anna" and back
  // to "Ann" is unchanged, although form is a new object by then.
  const isChanged = Object.entries(form).some(
    ([name, is]) => is !== before[name as keyof PayoutForm],
  )
  const whileSaving = useWhileSaving()
  const leave = useLeave(isChanged, undefined, isBusy ? whileSaving : undefined)
  // Merges into the latest state rather than the form of this render, so two changes made before
  // the next render are both kept.
  const change = (more: Partial<PayoutForm>) => setForm(now => ({...now, ...more}))

  // Gives back PLACED only when the details were saved; an incomplete form and a failed request
  // both end with nothing returned.
  const save = async () => {
    // The button is off in this case too, but the check here keeps save correct whoever calls it.
    if (!isComplete(form)) return
    haptics('Light')
    try {
      await setUp(detailsOf(form))
    } catch (error) {
      Toast.showError(error, textOf(error, t`Your details could not be saved. Please try again.`))
      // Returning here skips the success toast and the leaving, so the seller can try again.
      return
    }
    Toast.show(t`Your details are saved`, {type: 'success'})
    leave()
    return PLACED
  }
  const isOff = !isComplete(form) || isBusy
  const label = isBusy ? t`Saving…` : t`Save`
  return (
    <View>
      <Still isOn={isBusy} style={a.gap_sm}>
        <SheetChips
          label={t`How you want to be paid`}
          note={wordsOf(form.methodPreference).note}
          options={OFFERED_METHODS.map(value => ({value, label: wordsOf(value).label}))}
          value={form.methodPreference}
          onPick={methodPreference => change({methodPreference})}
        />
        <View style={[a.gap_lg, {paddingHorizontal: SHEET.SIDE}]}>
          <DetailFields form={form} onChange={change} />
        </View>
      </Still>
      <View style={[a.pt_lg, {paddingHorizontal: SHEET.SIDE}]}>
        <Button
          testID="savePayoutDetails"
          label={label}
          color="primary"
          size="large"
          disabled={isOff}
          style={a.mt_sm}
          onPress={() => once(save)}
        >
          <ButtonText>{label}</ButtonText>
        </Button>
      </View>
    </View>
  )
}

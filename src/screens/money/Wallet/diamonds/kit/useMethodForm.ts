import {useState} from 'react'
import {isSame} from '@/base/same'
import {EMPTY_FORM, formOf, type MethodForm, settingsOf} from '@/lib/money/diamond-payout'
import {
  usePayoutSettingsQuery,
  useSavePayoutSettingsMutation,
} from '@/state/money/queries/wallet/diamonds'

/** Where the money for diamonds goes, as a form. It takes the saved method once, and then what is typed. */
export function useMethodForm() {
  const query = usePayoutSettingsQuery()
  const {mutateAsync} = useSavePayoutSettingsMutation()
  const [form, setForm] = useState(EMPTY_FORM)
  const [isFilled, setFilled] = useState(false)
  const settings = query.data?.settings
  if (settings && !isFilled) {
    setFilled(true)
    setForm(formOf(settings))
  }
  return {
    query,
    form,
    isChanged: !isSame(form, settings ? formOf(settings) : EMPTY_FORM),
    change: (more: Partial<MethodForm>) => setForm(before => ({...before, ...more})),
    /** What is missing, in place of saving; throws when it can't be saved. */
    async save() {
      const wanted = settingsOf(form)
      if (typeof wanted === 'string') return wanted
      await mutateAsync(wanted)
    },
  }
}

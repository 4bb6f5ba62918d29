import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {type TextInputInstance, View} from 'react-native'
import {SHEET, SheetChips, SheetEditor, SheetSwitchRow} from '@/components/MirvakSheet'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {Discount} from '@/lib/shop/api/discounts'
import {changesOf, draftOf, type Faults, KINDS, readDiscount} from '@/lib/shop/discount'
import {LONGEST_DISCOUNT_CODE, LONGEST_DISCOUNT_DESCRIPTION} from '@/lib/shop/limits'
import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {useOpenForm} from '@/state/kept-forms'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  useMyDiscountsQuery,
  useSureCreateDiscountMutation,
  useUpdateDiscountMutation,
} from '@/state/shop/queries/discounts'
import {useSoldIn} from '@/state/shop/sold-in'
import {LastDay} from './LastDay'

interface Props {
  /** The code that is changed; none for a new one. */
  saved?: Discount
  onDone: () => void
}

/** In which one types, from the top. */
const FIELDS = [
  ...(['code', 'discountValue', 'minOrderAmount'] as const),
  ...(['usageLimit', 'perUserLimit', 'description'] as const),
]

/** Writes a code, a new one or one that is there. */
export function DiscountForm({saved, onDone}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {currency: own} = useStoreCurrency()
  const currency = saved?.currency || own
  const {data = []} = useMyDiscountsQuery(false)
  // A code whose answer was lost may stand in the list by now: it is none of the others.
  const [others] = useState(() => data.filter(({code}) => code !== saved?.code))
  const create = useSureCreateDiscountMutation()
  const update = useUpdateDiscountMutation()
  const {isBusy, error, send} = useSending()
  const timeZone = useTeamZone()
  const [before] = useState(() => draftOf(saved, timeZone))
  const {form: draft, change: write} = useOpenForm(`discount ${saved?.id ?? ''}`, before)
  const [isActive, setActive] = useState(saved?.active ?? true)
  const [isChecked, setChecked] = useState(false)
  const inputs = useRef<{[Name in keyof Faults]?: TextInputInstance | null}>({})
  const {input, faults} = readDiscount(draft, others, currency, timeZone)
  const isSwitched = saved && isActive !== (saved.active ?? true)
  const changes = changesOf(before, draft, currency, timeZone)

  const save = () => {
    setChecked(true)
    // The first one that is marked may have been scrolled away.
    const marked = FIELDS.find(name => faults[name])
    if (marked) return inputs.current[marked]?.focus()
    send(async () => {
      if (saved) {
        const active = isSwitched ? {active: isActive} : {}
        await update.mutateAsync({discountId: saved.id, ...changes, ...active})
      } else await create.mutateAsync(input)
      playHaptic('Light')
      Toast.show(saved ? t`The code is saved` : t`The code is ready to share`, {type: 'success'})
    }, onDone)
  }

  const words: Record<keyof Faults, string> = {
    code:
      faults.code === 'taken'
        ? t`You have this code already.`
        : t`Enter the code that buyers type in.`,
    discountType: '',
    discountValue:
      faults.discountValue === 'too-much'
        ? t`It can’t be more than 100%.`
        : t`Enter a number above 0.`,
    description: '',
    minOrderAmount: t`Enter an amount, or leave it empty.`,
    usageLimit: t`Enter a whole number of 1 or more, or leave it empty.`,
    perUserLimit: t`Enter a whole number of 1 or more, or leave it empty.`,
    lastDay: '',
  }
  const field = (name: (typeof FIELDS)[number]) => ({
    testID: `discount-${name}`,
    inputRef: (input: TextInputInstance | null) => {
      inputs.current[name] = input
    },
    value: draft[name],
    error: isChecked && faults[name] ? words[name] : undefined,
    onChangeText: (text: string) => write({[name]: text}),
  })
  const kinds = {percentage: t`Percentage`, fixed: t`An amount`}
  const isPercent = draft.discountType === 'percentage'
  const isInOthers = useSoldIn().some(one => one !== currency)
  const itsOwn = isInOthers ? t`It counts only for what you sell in ${currency}.` : undefined

  return (
    <SheetEditor
      title={saved ? t`Change the code` : t`New discount code`}
      dirty={isSwitched || Object.keys(changes).length > 0}
      waits
      saving={isBusy}
      error={error}
      onSave={save}
      testID="saveDiscount"
    >
      {saved && (
        <SheetSwitchRow
          testID="discountActive"
          label={t`Buyers can use it`}
          value={isActive}
          onChange={setActive}
        />
      )}
      <View style={{paddingHorizontal: SHEET.SIDE}}>
        <Field
          {...field('code')}
          label={t`Code`}
          placeholder="SUMMER10"
          autoCapitalize="characters"
          autoCorrect={false}
          maxLength={LONGEST_DISCOUNT_CODE}
        />
      </View>
      <SheetChips
        label={t`What it takes off`}
        options={KINDS.map(value => ({value, label: kinds[value]}))}
        value={draft.discountType}
        onPick={discountType => write({discountType})}
      />
      <View style={[a.gap_md, {paddingHorizontal: SHEET.SIDE}]}>
        <Field
          {...field('discountValue')}
          label={isPercent ? t`Percentage` : t`Amount`}
          prefix={isPercent ? '%' : currency}
          placeholder={isPercent ? '10' : '50'}
          helper={isPercent ? undefined : itsOwn}
          keyboardType="decimal-pad"
        />
        <LastDay day={draft.lastDay} timeZone={timeZone} onChange={lastDay => write({lastDay})} />
        <Field
          {...field('minOrderAmount')}
          label={t`Smallest order`}
          optional
          prefix={currency}
          helper={isPercent && draft.minOrderAmount ? itsOwn : undefined}
          keyboardType="decimal-pad"
        />
        <Field
          {...field('usageLimit')}
          label={t`How often it can be used`}
          optional
          keyboardType="number-pad"
        />
        <Field
          {...field('perUserLimit')}
          label={t`How often each buyer can use it`}
          optional
          keyboardType="number-pad"
        />
        <Field
          {...field('description')}
          label={t`What it is for`}
          optional
          maxLength={LONGEST_DISCOUNT_DESCRIPTION}
          returnKeyType="done"
        />
      </View>
    </SheetEditor>
  )
}

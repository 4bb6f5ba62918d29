/*
 * Edits a kitchen's figures and opening hours as text and saves them in one go. The settings
 * become a form state once, the fields and the hours editor change that state through one setter,
 * and saving reads it back: either a problem comes out and is shown in words, or the result goes
 * to the mutation. The time zone is worked out beside the form and joins it only at saving.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {SHEET, SheetEditor} from '@/components/MirvakSheet'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import {Surface} from '@/components/studio-kit/Surface'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {FoodSettings} from '@/lib/food/api/settings'
import {fromCents} from '@/lib/food/cents'
import {
  type FiguresProblem,
  type FiguresState,
  figuresOf,
  readFigures,
  readTips,
} from '@/lib/food/kitchen-settings'
import {switched} from '@/lib/food/opening-hours'
import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {useSaveFoodSettingsMutation} from '@/state/food/queries/settings'
import {useKitchenCurrency} from '@/state/food/useKitchenCurrency'
import {useKitchenZone} from '@/state/food/useKitchenZone'
import {useOpenForm} from '@/state/kept-forms'
import {HoursEditor} from './HoursEditor'
import type {FormProps} from './RenamePage'

interface Props extends FormProps {
  settings: FoodSettings
  /** Stands above the form, and is saved by itself. */
  above: ReactNode
}

/** How long a kitchen takes, how far it brings, what that costs, and when it is open. */
export function FiguresForm({settings, above, onDone}: Props) {
  const {t} = useLingui()
  const currency = useKitchenCurrency()
  const {mutateAsync} = useSaveFoodSettingsMutation()
  const {isBusy, error, send} = useSending()
  // Made once, when the form mounts. It is both the starting state and what isDirty compares with,
  // so newer settings that arrive while the form is open do not move it.
  const [before] = useState(() => figuresOf(settings))
  const {form, change} = useOpenForm('kitchen', before)
  const [problem, setProblem] = useState<FiguresProblem>()
  // The fields, the switch, the hours and the zone all change the form through here, so a
  // complaint about unreadable input goes away with the next edit. An error from sending is kept
  // by useSending and is not touched.
  const set = (changed: Partial<FiguresState>) => {
    change(changed)
    setProblem(undefined)
  }
  const {hours} = form
  const ownZone = useKitchenZone()
  // The team's zone is asked for only when it can matter: the hours are on and the kitchen has no
  // zone itself.
  const teamZone = useTeamZone({isAsked: hours.on && !ownZone})
  // Uses ?? and not ||, because a zone emptied by hand is '' and has to stay empty; with || the
  // fallback would jump back in while someone is typing. The fallback is shown but not written
  // into the form, so it does not make the form dirty.
  const tz = hours.tz ?? ownZone ?? teamZone
  // Compares the values, so an edit taken back by hand leaves the form unchanged again. The order
  // of keys counts in this text, too: code that rebuilds a part of the form should keep it.
  const isDirty = JSON.stringify(form) !== JSON.stringify(before)

  const save = () => {
    // The zone on show goes in here, so a fallback nobody typed is saved with the hours.
    const read = readFigures({...form, hours: {...hours, tz}}, currency)
    if ('problem' in read) return setProblem(read.problem)
    // The toast waits for the mutation, so a save that is refused does not announce success; the
    // rejection goes on to send.
    send(async () => {
      await mutateAsync(read)
      Toast.show(t`Your kitchen is saved`, {type: 'success'})
    }, onDone)
  }
  // Being a Record over FiguresProblem, this does not compile until a new kind of problem has its
  // sentence.
  const problems: Record<FiguresProblem, string> = {
    times: t`Enter the minutes and the kilometres as numbers.`,
    money: t`Enter the fee and the smallest order as numbers; 0 is fine.`,
    tips: t`Enter the tips as numbers with a comma between them.`,
    time: t`Enter the time like 09:30.`,
    same: t`A day can’t close at the time it opens.`,
    zone: t`Enter a time zone such as Africa/Casablanca.`,
  }
  // Gives the props that the text fields share. The hours are left out because they are an object
  // and not a text. Props written after the spread win, which is how the tips get another
  // keyboard.
  const field = (name: Exclude<keyof FiguresState, 'hours'>, label: string) => ({
    testID: `kitchen-${name}`,
    label,
    value: form[name],
    keyboardType: 'decimal-pad' as const,
    onChangeText: (text: string) => set({[name]: text}),
  })
  // As buyers will see them: whoever meant 1.50 finds 1 and 50 here.
  const tips = (readTips(form.tips, currency) ?? [])
    .filter(Boolean)
    .map(cents => writePrice(fromCents(cents), currency))
  // A problem with the input is shown before an error from sending. When readTips gives no list,
  // the preview under the tips is simply empty, and tips of 0 are left out of it.
  return (
    <SheetEditor
      title={t`Kitchen`}
      dirty={isDirty}
      waits
      saving={isBusy}
      error={problem ? problems[problem] : error}
      onSave={save}
      testID="saveKitchen"
    >
      <View style={[a.gap_xl, {paddingHorizontal: SHEET.SIDE}]}>
        {above}
        <View style={a.gap_md}>
          <Field {...field('lead', t`Minutes until an order is ready`)} />
          <Field {...field('later', t`Minutes ahead for later orders`)} />
          <Field
            {...field('radius', t`How far you deliver, in kilometres`)}
            helper={t`0 stands for any distance.`}
          />
          <Field {...field('fee', t`Delivery fee`)} prefix={currency} />
          <Field {...field('minimum', t`Smallest order to bring`)} prefix={currency} />
          <Field
            {...field('tips', t`Tips to choose from`)}
            optional
            prefix={currency}
            placeholder="5, 10, 20"
            helper={currency && tips.join(' · ')}
            keyboardType="numbers-and-punctuation"
          />
        </View>
        <View style={a.gap_md}>
          <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
            {t`Opening hours`}
          </Text>
          <Surface>
            <SwitchRow
              name="food-hours"
              label={t`Only at certain hours`}
              description={hours.on ? undefined : t`Buyers can order day and night.`}
              value={hours.on}
              onChange={on => set({hours: switched(hours, on)})}
            />
          </Surface>
          {hours.on && (
            <>
              <HoursEditor hours={hours} onChange={next => set({hours: next})} />
              <Field
                testID="kitchen-tz"
                label={t`Time zone`}
                autoCapitalize="none"
                autoCorrect={false}
                value={tz}
                onChangeText={typed => set({hours: {...hours, tz: typed}})}
              />
            </>
          )}
        </View>
      </View>
    </SheetEditor>
  )
}

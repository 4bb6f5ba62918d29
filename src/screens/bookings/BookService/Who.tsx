import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {QuantityStepper} from '@/components/orders/checkout/QuantityStepper'
import {Pill} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {choiceOf, isPerson} from '@/lib/bookings/booking-draft'
import {FormPart} from './FormPart'
import type {Form} from './useBookForm'

/** With whom, or what of several things, where there is a choice. */
export function WithWhom({form: {service, resources, draft, change}}: {form: Form}) {
  const {t} = useLingui()
  const {row} = useReading()
  const choice = choiceOf(service, resources)
  if (!choice.length) return null
  const isOfPeople = choice.every(isPerson)
  const any = isOfPeople ? t`Anybody` : t({message: 'Any', context: 'A room or a thing'})
  return (
    <FormPart title={isOfPeople ? t`With whom?` : t`What?`}>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {[{id: undefined, name: any}, ...choice].map(({id, name}) => (
          <Pill
            key={id ?? ''}
            label={name}
            selected={draft.resourceId === id}
            onPress={() => change({resourceId: id})}
          />
        ))}
      </View>
    </FormPart>
  )
}

/** How many come. */
export function People({form: {archetype, draft, change}}: {form: Form}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {capacity} = archetype
  if (capacity < 2) return null
  return (
    <View style={[row, a.align_center, a.justify_between, a.gap_md]}>
      <Text style={[a.text_lg, a.font_semi_bold]}>{t`People`}</Text>
      <QuantityStepper
        label={t`People`}
        value={draft.people}
        most={capacity}
        onChange={people => change({people})}
      />
    </View>
  )
}

import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {noteOf} from '@/lib/bookings/place'
import {useMeetingPlace} from '@/state/shop/house'
import {useTermsOf} from './deposit'
import {factsOf} from './facts'
import {useReach} from './useReach'

const ICONS = {time: Clock, where: Pin, who: People, pay: Shield}

/** How long, where, for how many and how it is paid. */
export function ServiceFacts(props: Omit<Parameters<typeof factsOf>[0], 'place'>) {
  const {i18n} = useLingui()
  const meeting = useMeetingPlace(props.service)
  const reach = useReach(props.service)
  const service = useTermsOf(props.service)
  const place = reach ?? meeting ?? (service && noteOf(service))
  const facts = factsOf({...props, service, place}, i18n)
  return (
    <View style={a.gap_lg}>
      {facts.map(({key, ...fact}) => (
        <FactRow key={key} icon={ICONS[key]} {...fact} />
      ))}
    </View>
  )
}

interface Props {
  icon: IconComponent
  text: string
  note?: string
}

function FactRow({icon: Icon, text, note}: Props) {
  const {row} = useReading()
  const {atoms} = useTheme()
  return (
    <View accessible style={[row, a.gap_md]}>
      <Icon size="md" fill={atoms.text_contrast_medium.color} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={[a.text_md, a.font_medium, a.leading_snug]}>{text}</Text>
        {!!note && (
          <Text emoji style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {note}
          </Text>
        )}
      </View>
    </View>
  )
}

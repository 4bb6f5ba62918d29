import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {MetaLine} from '@/components/bookings/booking-row/MetaLine'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {Key_Stroke2_Corner2_Rounded as Door} from '@/components/icons/Key'
import {Pencil_Stroke2_Corner0_Rounded as Note} from '@/components/icons/Pencil'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {Shapes_Stroke2_Corner0_Rounded as Thing} from '@/components/icons/Shapes'
import {useReading} from '@/components/kit/reading'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {Phone} from '@/components/studio-kit/CallRow'
import {Row} from '@/components/studio-kit/Row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {Agreed} from '@/lib/orders/agreed'
import {openInMaps} from '@/lib/places/open-in-maps'

const ICONS = {
  with: Person,
  thing: Thing,
  people: People,
  place: Place,
  door: Door,
  sending: MirvakBox,
  vehicle: Car,
  phone: Phone,
  email: Envelope,
  note: Note,
}

/** The other icons say what it is. */
const NAMED: readonly string[] = ['with', 'thing', 'sending']

interface Props {
  agreed: Agreed
  /** Whom it is for, where a page doesn't say so above. */
  subtitle?: string
}

/** One thing that was agreed on, as a row of a page. A place opens in the phone's maps. */
export function AgreedRow({agreed: {key, label, text, spot}, subtitle}: Props) {
  const {t} = useLingui()
  const icon = ICONS[key]
  if (key === 'people') return <Row icon={icon} title={label} value={text} />
  return (
    <Row
      testID={`agreed-${key}`}
      icon={icon}
      title={text}
      titleLines={12}
      subtitle={NAMED.includes(key) ? label : subtitle}
      chevron={!!spot}
      accessibilityHint={spot && t`Shows it in your phone’s maps`}
      onPress={spot && (() => openInMaps(spot))}
    />
  )
}

/** All of it in a card, a line each. */
export function AgreedLines({agreed, mostLines}: {agreed: Agreed[]; mostLines?: number}) {
  const {textStart} = useReading()
  if (!agreed.length) return null
  return (
    <View style={a.gap_2xs}>
      {agreed.map(({key, label, text}) => (
        <MetaLine
          key={key}
          label={label}
          value={
            <Text emoji numberOfLines={mostLines} style={[a.text_sm, a.leading_snug, textStart]}>
              {text}
            </Text>
          }
        />
      ))}
    </View>
  )
}

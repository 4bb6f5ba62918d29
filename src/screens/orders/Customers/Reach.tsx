import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Bubble_Stroke2_Corner2_Rounded as Bubble} from '@/components/icons/Bubble'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {MirvakAudioCallGlyph} from '@/components/icons/MirvakAudioCallGlyph'
import type {IconProps} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {callPhone, telUri} from '@/lib/links/tel'
import {effectiveCountry} from '@/lib/money/card-settlement'
import {waDigits} from '@/lib/numbers/phone'
import type {CustomerDetail} from '@/lib/orders/api/customers'
import {openOutside} from '@/platform/links'
import {useOpenChat} from '@/state/messages/useOpenChat'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {Card, ContactChip} from './pieces'

const Phone = ({fill}: IconProps) => <MirvakAudioCallGlyph size={14} color={fill} />

/** The ways to write to a customer, or to call; nothing where none is known. */
export function Reach({customer, name}: {customer: CustomerDetail; name: string}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {did = '', phone = '', email = '', country} = customer
  const {data: store} = useOwnStoreQuery()
  const {openChat} = useOpenChat(did)
  // Read as one of the seller's country, a number from abroad belongs to a stranger.
  const home = country ?? effectiveCountry(store)
  const digits = waDigits(phone, home)
  const canCall = /\d/.test(telUri(phone))
  const isAddress = /^[^\s@]+@[^\s@]+$/.test(email)
  const tellNone = () => Toast.show(t`No app on this phone opens that.`, {type: 'error'})
  const open = (address: string) => () => void openOutside(address).catch(tellNone)
  if (!did && !canCall && !isAddress) return null
  return (
    <Card title={t`Get in touch`}>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {canCall && (
          <ContactChip
            testID="customerCall"
            label={t`Call`}
            icon={Phone}
            role="success"
            accessibilityLabel={t`Call ${name}`}
            accessibilityHint={t`Opens the phone app`}
            onPress={() => void callPhone(phone, home).catch(tellNone)}
          />
        )}
        {digits && (
          <ContactChip
            testID="customerWhatsApp"
            label="WhatsApp"
            icon={Bubble}
            role="success"
            accessibilityLabel={t`Write to ${name} on WhatsApp`}
            accessibilityHint={t`Opens WhatsApp`}
            onPress={open(`https://wa.me/${digits}`)}
          />
        )}
        {!!did && (
          <ContactChip
            testID="customerMessage"
            label={t`Message`}
            icon={Message}
            role="info"
            accessibilityLabel={t`Write to ${name}`}
            accessibilityHint={t`Opens your conversation`}
            onPress={openChat}
          />
        )}
        {isAddress && (
          <ContactChip
            testID="customerEmail"
            label={t`E-mail`}
            icon={Envelope}
            role="purple"
            accessibilityLabel={t`Write an e-mail to ${name}`}
            accessibilityHint={t`Opens your mail app`}
            onPress={open(`mailto:${encodeURIComponent(email)}`)}
          />
        )}
      </View>
    </Card>
  )
}

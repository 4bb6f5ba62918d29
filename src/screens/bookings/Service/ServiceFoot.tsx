import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import {Foot} from '@/components/orders/checkout/Foot'
import {isByQuoteOnly, readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The way to have it; for its seller, the way to change it. */
export function ServiceFoot({service, isOwn}: {service: Service; isOwn: boolean}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {id: serviceId} = service
  const isByQuote = isByQuoteOnly(service)
  // Without a price, and where none can be asked for, there is nothing to press.
  if (!isOwn && isByQuote && !readServiceArchetype(service).quotesEnabled) return null
  const words = isOwn
    ? t`Edit`
    : isByQuote
      ? t`Ask for a price`
      : t({message: 'Book', context: 'To reserve a time'})
  return (
    <Foot>
      <Button
        label={words}
        color={isOwn ? 'secondary' : 'primary'}
        size="large"
        onPress={() =>
          isOwn
            ? navigation.navigate('EditService', {serviceId})
            : navigation.push('BookService', {serviceId})
        }
      >
        <ButtonText>{words}</ButtonText>
      </Button>
    </Foot>
  )
}

import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useStore} from '@/base/store'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {servicePriceWords} from '@/components/bookings/service/words'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {useReading} from '@/components/kit/reading'
import {Row} from '@/components/studio-kit/Row'
import {atoms as a} from '@/components/theme'
import type {ServiceCard, AvailabilityCard as Times} from '@/lib/assistant/cards/card'
import {formatDuration} from '@/lib/bookings/durations'
import {announce} from '@/platform/accessibility'
import {executeVornAction} from '@/state/assistant/ask/card-actions'
import {cardRun} from '@/state/assistant/card-runs'
import {loadTimes} from '@/state/assistant/cards/buyer'
import {dayTitle, joined, sellerLine} from '@/state/assistant/cards/buyer-texts'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {useChanges} from '@/state/shell/noticed'
import {useRevealed} from '../reveal'
import {AvailabilityCard} from './AvailabilityCard'
import {Trouble} from './Line'
import {Picture} from './Picture'
import {usePrice} from './rows'

export const ServiceRow = ({card}: {card: ServiceCard}) =>
  card.bookingUnit === 'night' || card.bookingUnit === 'day' ? (
    <DaysRow card={card} unit={card.bookingUnit} />
  ) : (
    <HourRow card={card} />
  )

/** Nights and whole days have no times: they are chosen on the page that books them. */
function DaysRow({card, unit}: {card: ServiceCard; unit: 'night' | 'day'}) {
  const {t, i18n} = useLingui()
  const {selfStart} = useReading()
  const {id = '', title, image, currency = ''} = card
  // The card doesn't tell what is free from what has its price named on request.
  const price = card.price || null
  const about = joined([servicePriceWords({price, currency}, i18n, unit), sellerLine(card)])
  const label = unit === 'night' ? t`Choose your nights` : t`Choose your days`
  return (
    <View>
      <Row
        leading={<Picture image={image} icon={Calendar} />}
        title={title}
        titleLines={2}
        subtitle={about}
        subtitleLines={2}
        chevron
        accessibilityHint={t`Opens the service`}
        onPress={() => executeVornAction({kind: 'open-service', id})}
      />
      <Button
        label={label}
        color="secondary"
        size="small"
        onPress={() => openInFront('BookService', {serviceId: id})}
        style={[selfStart, a.mb_md]}
      >
        <ButtonIcon icon={Calendar} />
        <ButtonText>{label}</ButtonText>
      </Button>
    </View>
  )
}

function HourRow({card}: {card: ServiceCard}) {
  const {t, i18n} = useLingui()
  const {id, title, image, duration_minutes = 0} = card
  const {price, exact} = usePrice(card.price || undefined, card.currency)
  const length = duration_minutes > 0 && formatDuration(duration_minutes, i18n)
  const about = joined([length, sellerLine(card)])
  return (
    <View>
      <Row
        leading={<Picture image={image} icon={Calendar} />}
        title={title}
        titleLines={2}
        subtitle={about}
        subtitleLines={2}
        trailing={price}
        chevron
        accessibilityLabel={joined([title, exact, about], ', ')}
        accessibilityHint={t`Opens the service`}
        onPress={() => executeVornAction({kind: 'open-service', id})}
      />
      <TimesOf card={card} />
    </View>
  )
}

function TimesOf({card}: {card: ServiceCard}) {
  const {t, i18n} = useLingui()
  const {selfStart, listed} = useReading()
  const outcome = useStore(cardRun(card).outcome)
  const times = outcome.state === 'done' ? (outcome.cards[0] as Times) : undefined
  const opened = useRevealed(times)
  const found = times?.slots?.length ? t`Choose a time.` : t`No free times`
  // The times take the place of the button that was pressed.
  useChanges(times ? listed([dayTitle(i18n, times.date, times.tz), found]) : '', announce)
  if (times) {
    return (
      // A view of its own: it hears of its place from the start.
      <View key="times" {...opened} style={a.pb_lg}>
        <AvailabilityCard card={times} />
      </View>
    )
  }
  const isLoading = outcome.state === 'running'
  const label = isLoading ? t`Looking for times` : t`See the times`
  return (
    <View style={[a.gap_sm, a.pb_md]}>
      <Button
        label={label}
        color="secondary"
        size="small"
        disabled={isLoading}
        onPress={() => void loadTimes(card)}
        style={selfStart}
      >
        <ButtonIcon icon={Clock} />
        <ButtonText>{label}</ButtonText>
      </Button>
      {outcome.state === 'failed' && <Trouble text={outcome.message} of={outcome} />}
    </View>
  )
}

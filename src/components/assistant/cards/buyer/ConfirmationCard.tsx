import {useLingui} from '@lingui/react/macro'
import {useContext, useEffect} from 'react'
import {View} from 'react-native'
import {useStore} from '@/base/store'
import {textOrNull} from '@/base/values'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import type {ConfirmationCard as Asked} from '@/lib/assistant/cards/card'
import {isolated} from '@/lib/strings/text'
import {cardRun} from '@/state/assistant/card-runs'
import {confirmCard, dismissCard, doneLine, noteShown} from '@/state/assistant/cards/buyer'
import {joined} from '@/state/assistant/cards/buyer-texts'
import {useServiceQuery} from '@/state/bookings/queries/services/services'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useMeetingPlace} from '@/state/shop/house'
import {Line, Trouble} from './Line'
import {ResultsContext} from './results'

/** Waits for the user's yes. What was done takes its place. */
export function ConfirmationCard({card}: {card: Asked}) {
  const {t, i18n} = useLingui()
  const row = useRow()
  const playHaptic = useHaptics()
  const Results = useContext(ResultsContext)
  const outcome = useStore(cardRun(card).outcome)
  useEffect(() => noteShown(card), [card])
  const {action, args, summary, note} = card
  const isOver = outcome.state === 'dismissed' || outcome.state === 'done'
  const lacksPlace = !isOver && action === 'create_booking' && !summary.where
  const serviceId = lacksPlace && textOrNull(args?.service_id)
  const meeting = useMeetingPlace(useServiceQuery(serviceId || undefined).data)
  if (outcome.state === 'dismissed') return null
  if (outcome.state === 'done') {
    if (outcome.cards.length) return <Results cards={outcome.cards} />
    return <Line text={doneLine(action, i18n)} />
  }
  const isRunning = outcome.state === 'running'
  const [does, hint] =
    action === 'create_booking'
      ? [t({message: 'Book', context: 'To reserve a time'}), t`Books this time`]
      : action === 'create_order'
        ? [t`Place the order`, t`Places the order`]
        : [t`Confirm`, t`Does it for you`]
  const word = isRunning ? t`One moment…` : does
  const {title, when, where = meeting, who, amount, currency = ''} = summary
  return (
    <View style={a.gap_sm}>
      <Surface footnote={note}>
        <Row
          title={title}
          titleLines={2}
          subtitle={joined([when, where && isolated(where)])}
          subtitleLines="all"
        />
        {amount !== undefined && (
          <Row title={t`Total`} sum={moneyText(amount, currency, i18n.locale).shown} />
        )}
        {!!who && <Row title={t`With`} value={who} />}
        <View style={[row, a.gap_sm, a.p_md]}>
          <Button
            label={word}
            accessibilityHint={hint}
            color="primary"
            size="large"
            disabled={isRunning}
            onPress={() => {
              playHaptic('Medium')
              void confirmCard(card)
            }}
            style={a.flex_1}
          >
            <ButtonText>{word}</ButtonText>
          </Button>
          <Button
            label={t`Cancel`}
            accessibilityHint={t`Nothing is done`}
            color="secondary"
            size="large"
            disabled={isRunning}
            onPress={() => void dismissCard(card)}
          >
            <ButtonText>{t`Cancel`}</ButtonText>
          </Button>
        </View>
      </Surface>
      {outcome.state === 'failed' && <Trouble text={outcome.message} of={outcome} />}
    </View>
  )
}

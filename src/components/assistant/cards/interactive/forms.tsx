import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {asWritten} from '@/base/values'
import {useReading} from '@/components/kit/reading'
import {moneyText} from '@/components/studio-kit/Money'
import {atoms as a} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {asNumber, asRecords} from '@/lib/assistant/cards/fields'
import {readNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'
import {isolated} from '@/lib/strings/text'
import {sellerStatusWord} from '@/state/assistant/cards/buyer-texts'
import {runAction, useIsHeld, useOutcome} from '@/state/assistant/cards/run'
import {adjustStock} from '@/state/assistant/cards/stock'
import {useTyped} from '@/state/assistant/cards/typed'
import {CountField} from './CountField'
import {Finished} from './Finished'
import {ActionButton, Actions, CardShell, CardTitle, Field, KV, Part} from './kit'
import {ListingForm} from './ListingForm'

interface Props {
  card: AnswerCard
}

export function ProductFormCard({card}: Props) {
  const {t} = useLingui()
  return (
    <ListingForm
      card={card}
      onCreate={product => {
        // Without one it is a draft.
        const done = product.images?.length
          ? t`It is in your shop.`
          : t`It is in your shop. Add a picture, and people see it.`
        void runAction(card, 'createProduct', product, done)
      }}
    />
  )
}

const capitals = (code: string) => code.toUpperCase().replace(/\s/g, '')

export function DiscountFormCard({card}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const state = useOutcome(card)
  const [typed, type] = useTyped(card, () => ({
    code: capitals(asWritten(card.code)),
    percent: writeNumber(asNumber(card.percent)),
  }))
  const isHeld = useIsHeld(card)
  const {code} = typed
  const percent = readNumber(typed.percent)
  const isReady = !!code && !!percent && percent > 0 && percent <= 100
  if (state === 'done') {
    const share = i18n.number((percent ?? 0) / 100, {style: 'percent', maximumFractionDigits: 2})
    return <Finished about={`${isolated(code)} · ${isolated(share)}`} />
  }
  return (
    <CardShell>
      <Part>
        <CardTitle>{t`A discount code`}</CardTitle>
        <View style={[row, a.gap_md]}>
          <Field
            label={t`Code`}
            autoCapitalize="characters"
            value={code}
            editable={!isHeld}
            onChangeText={text => type({code: capitals(text)})}
          />
          <Field
            label={t`Percentage off`}
            keyboardType="decimal-pad"
            value={typed.percent}
            editable={!isHeld}
            onChangeText={text => type({percent: text})}
          />
        </View>
        <Actions>
          <ActionButton
            label={t`Create the code`}
            loading={state === 'running'}
            disabled={!isReady}
            onPress={() =>
              void runAction(
                card,
                'createDiscount',
                {code, percent},
                t`The code works from now on.`,
              )
            }
          />
        </Actions>
      </Part>
    </CardShell>
  )
}

/** How many there are of a thing; where nobody knows, how many come or go. */
export function StockAdjustCard({card}: Props) {
  const {t, i18n} = useLingui()
  const state = useOutcome(card)
  const isHeld = useIsHeld(card)
  const stock = asNumber(card.stock)
  const [{typed}, type] = useTyped(card, () => ({typed: writeNumber(stock ?? 0)}))
  const title = asWritten(card.title)
  const count = Math.trunc(readNumber(typed) ?? Number.NaN)
  const isReady = count !== (stock ?? 0) && (stock === undefined ? !!count : count >= 0)
  const isRunning = state === 'running'
  if (state === 'done') {
    const left = stock === undefined ? '' : t`${i18n.number(count)} in stock`
    return <Finished about={[title, left].filter(Boolean).join(' · ')} />
  }
  return (
    <CardShell>
      <Part>
        {!!title && <CardTitle>{title}</CardTitle>}
        <CountField
          label={stock === undefined ? t`More or fewer` : t`In stock`}
          least={stock === undefined ? Number.NEGATIVE_INFINITY : 0}
          value={typed}
          disabled={isHeld}
          onChange={next => type({typed: next})}
        />
        <Actions>
          <ActionButton
            label={t`Change the stock`}
            loading={isRunning}
            disabled={!isReady}
            onPress={() => void adjustStock(card, count, t`The stock is up to date.`)}
          />
        </Actions>
      </Part>
    </CardShell>
  )
}

export function OrderDetailActionsCard({card}: Props) {
  const {t, i18n} = useLingui()
  const state = useOutcome(card)
  const isHeld = useIsHeld(card)
  const [{chosen}, type] = useTyped(card, () => ({chosen: ''}))
  const number = asWritten(card.orderNumber)
  const title = number ? t`Order ${isolated(number)}` : t`An order`
  if (state === 'done') return <Finished about={title} />
  const total = asNumber(card.total)
  const word = sellerStatusWord(i18n, asWritten(card.status))
  const actions = asRecords(card.actions).map(one => [asWritten(one.action), asWritten(one.label)])
  return (
    <CardShell>
      <Part>
        <CardTitle>{title}</CardTitle>
        {!!word && <KV label={t`Status`} value={word} />}
        {total !== undefined && (
          <KV
            label={t`Total`}
            value={moneyText(total, asWritten(card.currency), i18n.locale).shown}
          />
        )}
        {actions.length > 0 && (
          <Actions>
            {actions.map(([action, label], at) => (
              <ActionButton
                key={`${at}:${action}`}
                variant={at ? 'secondary' : 'primary'}
                label={label!}
                loading={state === 'running' && chosen === action}
                // What was pressed may have been done: nothing else is until that is known.
                disabled={state === 'running' || (isHeld && chosen !== action)}
                onPress={() => {
                  type({chosen: action})
                  void runAction(card, action!, {orderId: card.orderId}, t`Done.`)
                }}
              />
            ))}
          </Actions>
        )}
      </Part>
    </CardShell>
  )
}

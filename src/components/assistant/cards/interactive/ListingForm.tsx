import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {View} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {moneyText} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {productArgs} from '@/lib/assistant/cards/fields'
import {readNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'
import {isolated} from '@/lib/strings/text'
import {deriveSellerTake} from '@/lib/trade/list-price'
import {useIsHeld, useOutcome} from '@/state/assistant/cards/run'
import {useTyped} from '@/state/assistant/cards/typed'
import {Finished} from './Finished'
import {ActionButton, Actions, CardShell, Field, Part} from './kit'

type Product = ReturnType<typeof productArgs>

interface Props {
  card: AnswerCard
  onCreate: (product: Product) => void
  onDrop?: () => void
}

const EDGE = 72

/** A thing to sell, as the assistant proposes it and its seller finishes it. */
export function ListingForm({card, onCreate, onDrop}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row, textStart} = useReading()
  const ground = useQuietGround()
  const state = useOutcome(card)
  const [typed, type] = useTyped(card, () => {
    const {title, description, price, stock} = productArgs(card)
    return {title, description, price: writeNumber(price || undefined), stock: writeNumber(stock)}
  })
  const isHeld = useIsHeld(card)
  if (state === 'dismissed') return null
  const isRunning = state === 'running'
  const given = productArgs(card)
  const price = readNumber(typed.price, given.currency)
  const write = (amount: number) => moneyText(amount, given.currency ?? '', i18n.locale).shown
  if (state === 'done') {
    // A slip in the price is seen here, and mended in the shop.
    const sum = price === undefined ? '' : write(price)
    return <Finished about={[typed.title, isolated(sum)].filter(Boolean).join(' · ')} />
  }
  const stock = readNumber(typed.stock)
  const title = typed.title.trim()
  const isReady = !!title && !!price && price > 0 && stock !== undefined && stock >= 0
  const create = () => {
    const description = typed.description.trim()
    if (isReady) onCreate({...given, title, description, price, stock: Math.floor(stock)})
  }
  const named = given.currency ? t`Price (${given.currency})` : t`Price`
  // Elsewhere sellers type what they get, and buyers pay more.
  const written = price && price > 0 ? write(deriveSellerTake(price, given.currency)) : ''
  return (
    <CardShell>
      <Part>
        {given.images.length > 0 && (
          <DraggableScrollView contentContainerStyle={a.gap_sm}>
            {given.images.map(image => (
              <Image
                key={image}
                accessibilityIgnoresInvertColors
                source={image}
                contentFit="cover"
                style={[ground, {width: EDGE, height: EDGE, borderRadius: 14}]}
              />
            ))}
          </DraggableScrollView>
        )}
        <Field
          label={t`Title`}
          value={typed.title}
          editable={!isHeld}
          onChangeText={text => type({title: text})}
        />
        <Field
          multiline
          label={t`Description`}
          value={typed.description}
          editable={!isHeld}
          onChangeText={text => type({description: text})}
        />
        <View style={[row, a.gap_md]}>
          <Field
            label={named}
            keyboardType="decimal-pad"
            placeholder="0"
            value={typed.price}
            editable={!isHeld}
            onChangeText={text => type({price: text})}
          />
          <Field
            label={t`In stock`}
            keyboardType="number-pad"
            value={typed.stock}
            editable={!isHeld}
            onChangeText={text => type({stock: text})}
          />
        </View>
        {!!written && (
          <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>
            {t`You get ${written}`}
          </Text>
        )}
        <Actions>
          <ActionButton
            label={t`Create`}
            hint={t`Puts it into your shop`}
            loading={isRunning}
            disabled={!isReady}
            onPress={create}
          />
          {onDrop && (
            <ActionButton
              variant="secondary"
              label={t`Not now`}
              disabled={isRunning}
              onPress={onDrop}
            />
          )}
        </Actions>
      </Part>
    </CardShell>
  )
}

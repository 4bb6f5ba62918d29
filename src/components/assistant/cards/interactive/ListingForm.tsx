import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {View} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {productArgs} from '@/lib/assistant/cards/fields'
import {readNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'
import {useOutcome} from '@/state/assistant/cards/run'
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
  const {t} = useLingui()
  const {row} = useReading()
  const ground = useQuietGround()
  const state = useOutcome(card)
  const [typed, type] = useTyped(card, () => {
    const {title, description, price, stock} = productArgs(card)
    return {title, description, price: writeNumber(price || undefined), stock: writeNumber(stock)}
  })
  if (state === 'dismissed') return null
  if (state === 'done') return <Finished about={typed.title} />
  const isRunning = state === 'running'
  const given = productArgs(card)
  const price = readNumber(typed.price, given.currency)
  const stock = readNumber(typed.stock)
  const title = typed.title.trim()
  const isReady = !!title && !!price && price > 0 && stock !== undefined && stock >= 0
  const create = () => {
    const description = typed.description.trim()
    if (isReady) onCreate({...given, title, description, price, stock: Math.floor(stock)})
  }
  const named = given.currency ? t`Price (${given.currency})` : t`Price`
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
          editable={!isRunning}
          onChangeText={text => type({title: text})}
        />
        <Field
          multiline
          label={t`Description`}
          value={typed.description}
          editable={!isRunning}
          onChangeText={text => type({description: text})}
        />
        <View style={[row, a.gap_md]}>
          <Field
            label={named}
            keyboardType="decimal-pad"
            placeholder="0"
            value={typed.price}
            editable={!isRunning}
            onChangeText={text => type({price: text})}
          />
          <Field
            label={t`In stock`}
            keyboardType="number-pad"
            value={typed.stock}
            editable={!isRunning}
            onChangeText={text => type({stock: text})}
          />
        </View>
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

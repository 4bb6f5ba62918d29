import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {CreditCard_Stroke2_Corner0_Rounded as CardIcon} from '@/components/icons/CreditCard'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {useExpiryWords} from '@/components/money/saved-cards/useExpiryWords'
import * as Prompt from '@/components/Prompt'
import {Icon} from '@/components/studio-kit/Icon'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import {cardName, type SavedCard} from '@/lib/money/saved-card'
import {NOT_CONFIGURED} from '@/state/money/cards/sheet'
import {useCardSetup} from '@/state/money/cards/useCardSetup'
import {
  useSavedPaymentMethodsQuery,
  useSavePaymentMethodMutation,
  useSetDefaultPaymentMethodMutation,
  useSureDeletePaymentMethodMutation,
} from '@/state/money/queries/payments'

/** The saved cards: which one is charged, one more, one less. */
export function PaymentMethodsSection() {
  const {t} = useLingui()
  const {data: cards, isError, isFetching, refetch} = useSavedPaymentMethodsQuery()
  const {mutateAsync: setDefault} = useSetDefaultPaymentMethodMutation()
  const {mutateAsync: deleteCard} = useSureDeletePaymentMethodMutation()
  const confirmDelete = Prompt.usePromptControl()
  const [unwanted, setUnwanted] = useState<SavedCard>()
  /** Shown as the default one before the list says so. */
  const [wanted, setWanted] = useState<string>()

  if (!cards) {
    return isError && !isFetching ? (
      <LoadError
        variant="row"
        sentence={t`Your cards could not be loaded.`}
        onRetry={() => void refetch()}
      />
    ) : (
      <Surface>
        <Loading rows={2} subtitle />
      </Surface>
    )
  }

  const makeDefault = (id: string) => {
    const settle = () => setWanted(now => (now === id ? undefined : now))
    setWanted(id)
    // The answer can have got lost on its way: the list tells.
    void setDefault(id)
      .catch(error => Toast.showError(error))
      .then(() => refetch())
      .then(settle)
  }
  const remove = async () => {
    if (!unwanted) return
    await deleteCard(unwanted.id).then(
      () => Toast.show(t`The card was removed`, {type: 'success'}),
      error => Toast.showError(error, textOf(error, t`The card could not be removed.`)),
    )
    // Meanwhile the next one can be asked about.
    setUnwanted(now => (now === unwanted ? undefined : now))
  }
  return (
    <>
      <Surface
        footnote={
          cards.length
            ? undefined
            : t`Save a card, and paying takes one tap. Only the card processor knows its number.`
        }
      >
        {cards.map(card => (
          <CardRow
            key={card.id}
            card={card}
            isDefault={wanted ? card.id === wanted : !!card.isDefault}
            onPress={() => makeDefault(card.id)}
            onRemove={() => {
              setUnwanted(card)
              confirmDelete.open()
            }}
          />
        ))}
        <AddCardRow />
      </Surface>
      <Prompt.Basic
        control={confirmDelete}
        title={t`Remove this card?`}
        description={unwanted && cardName(unwanted, t`Card`)}
        confirmButtonCta={t`Remove`}
        confirmButtonColor="negative"
        onConfirm={() => void remove()}
      />
    </>
  )
}

interface RowProps {
  card: SavedCard
  isDefault: boolean
  onPress: () => void
  onRemove: () => void
}

function CardRow({card, isDefault, onPress, onRemove}: RowProps) {
  const {t} = useLingui()
  const reading = useReading()
  const expiry = useExpiryWords()(card)
  const name = cardName(card, t`Card`)
  return (
    <View style={[reading.row, a.align_center]}>
      <View style={a.flex_1}>
        <Row
          icon={CardIcon}
          title={name}
          subtitle={expiry}
          trailing={isDefault && <Icon icon={Check} tone="accent" label={t`Charged first`} />}
          accessibilityLabel={reading.listed([name, expiry, isDefault && t`Charged first`])}
          accessibilityHint={isDefault ? '' : t`Makes it the card that is charged first`}
          onPress={isDefault ? undefined : onPress}
        />
      </View>
      <Button
        label={t`Remove ${name}`}
        size="small"
        variant="ghost"
        color="secondary"
        shape="round"
        style={reading.marginEnd(8)}
        onPress={onRemove}
      >
        <ButtonIcon icon={Trash} />
      </Button>
    </View>
  )
}

function AddCardRow() {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const setUpCard = useCardSetup()
  const {mutateAsync: saveCard} = useSavePaymentMethodMutation()

  const handleAddCard = async () => {
    const fail = (words?: string) =>
      Toast.show(words || t`The card could not be added.`, {type: 'error'})
    const outcome = await setUpCard()
    if (outcome.is === 'cancelled') return
    if (outcome.is === 'notStarted') return fail(textOf(outcome.error, ''))
    if (outcome.is === 'failed') {
      const isOff = outcome.code === NOT_CONFIGURED
      return fail(isOff ? t`Cards can’t be added on this phone right now.` : outcome.message)
    }
    const {paymentMethodId: stripePaymentMethodId} = outcome
    try {
      if (stripePaymentMethodId) await saveCard({stripePaymentMethodId, type: 'card'})
      Toast.show(t`The card was added`, {type: 'success'})
    } catch (error) {
      fail(textOf(error, ''))
    }
  }
  return (
    <Row
      testID="addCard"
      icon={Plus}
      title={t`Add a card`}
      trailing={isBusy && <Loader size="md" />}
      onPress={() => once(handleAddCard)}
    />
  )
}

/*
 * Lists the saved cards and, below them, rows for adding a card and for the Mirvak Pay settings.
 * Pressing a card puts it into state, and that opens WalletCardSheet, where it can be removed. The
 * rows below the cards do not wait for the list, so they can be used while it loads or after it
 * failed.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useState} from 'react'
import {CreditCard_Stroke2_Corner0_Rounded as CardIcon} from '@/components/icons/CreditCard'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {SettingsSliderVertical_Stroke2_Corner0_Rounded as Sliders} from '@/components/icons/SettingsSliderVertical'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {useExpiryWords} from '@/components/money/saved-cards/useExpiryWords'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Surface} from '@/components/studio-kit/Surface'
import {cardName, type SavedCard} from '@/lib/money/saved-card'
import {useAddCard} from '@/state/money/cards/useAddCard'
import {useSavedPaymentMethodsQuery} from '@/state/money/queries/payments'
import {WalletCardSheet} from './WalletCardSheet'

/** The saved cards in the wallet. */
export function Cards() {
  const {t} = useLingui()
  const navigation = useNavigation()
  // Cards that were loaded before stay visible when a refetch fails, since they are looked at
  // first. An empty list counts as loaded: it draws no card rows and no error, just the rows
  // below. The error shows only while no new attempt is running, so a retry turns it into the
  // placeholder.
  const {data: cards, isError, isFetching, refetch} = useSavedPaymentMethodsQuery()
  const expiryWords = useExpiryWords()
  // Where adding is not available the row is missing altogether. While busy, a loader takes the
  // place of its chevron.
  const {available, busy, add} = useAddCard()
  // Holds the card that was pressed, and undefined closes the sheet.
  const [card, setCard] = useState<SavedCard>()
  return (
    <>
      <Surface title={t`Cards`}>
        {cards ? (
          cards.map(one => (
            <Row
              key={one.id}
              icon={CardIcon}
              title={cardName(one, t`Card`)}
              subtitle={expiryWords(one)}
              accessibilityHint={t`Shows the card, and removes it`}
              chevron
              onPress={() => setCard(one)}
            />
          ))
        ) : isError && !isFetching ? (
          <LoadError
            variant="row"
            sentence={t`Your cards could not be loaded.`}
            onRetry={() => void refetch()}
          />
        ) : (
          <Loading rows={2} subtitle />
        )}
        {available && (
          <Row
            testID="walletAddCard"
            icon={Plus}
            title={t`Add a card`}
            trailing={busy ? <Loader size="md" /> : <RowChevron />}
            onPress={() => void add()}
          />
        )}
        <Row
          icon={Sliders}
          title={t`Mirvak Pay`}
          subtitle={t`Which card is charged first`}
          chevron
          onPress={() => navigation.navigate('MirvakPay')}
        />
      </Surface>
      <WalletCardSheet card={card} onClose={() => setCard(undefined)} />
    </>
  )
}

/*
 * Shows one saved card in a sheet with two pages: its details, and a question before it is
 * removed. The sheet is open as long as the caller passes a card. Removing goes from CardPage to
 * RemovePage, which deletes the card, tells how it went and then closes the sheet through onClose.
 * Deleting can outlast the page, so the end of it depends on whether the page is still there.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {PLACED, useOnce} from '@/base/useOnce'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {
  MirvakSheet,
  SheetButton,
  SheetFacts,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
  useSheetPages,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {useStatusColors} from '@/components/theme'
import {cardExpiry, cardName, type SavedCard} from '@/lib/money/saved-card'
import {isolated} from '@/lib/strings/text'
import {useSureDeletePaymentMethodMutation} from '@/state/money/queries/payments'

interface Props {
  /** The sheet is open while there is one. */
  card?: SavedCard
  onClose: () => void
}

/** One saved card: what it is, and the way to remove it. */
export function WalletCardSheet({card, onClose}: Props) {
  const {t} = useLingui()
  // Going back is offered on the remove page alone, and it leads to the card.
  const [page, setPage] = useSheetPages<'card' | 'remove'>(!!card, 'card')
  // It keeps its card while it leaves.
  const [shown, setShown] = useState(card)
  // Changing state while rendering is fine here because the comparison lets it happen just once
  // for each new card.
  if (card && card !== shown) setShown(card)
  return (
    <MirvakSheet
      open={!!card}
      onClose={onClose}
      onBack={page === 'remove' ? () => setPage('card') : undefined}
      label={t`Card`}
      hint={t`Shows the card, and removes it`}
      testID="walletCardSheet"
    >
      {shown &&
        (page === 'remove' ? (
          <RemovePage key={shown.id} card={shown} onRemoved={onClose} />
        ) : (
          <CardPage card={shown} onRemove={() => setPage('remove')} />
        ))}
    </MirvakSheet>
  )
}

function CardPage({card, onRemove}: {card: SavedCard; onRemove: () => void}) {
  const {t} = useLingui()
  const {danger} = useStatusColors()
  // Without an expiry the line is left out, not shown empty.
  const expiry = cardExpiry(card)
  return (
    <SheetScroll fit>
      <SheetHead title={t`Card`} />
      <SheetFacts
        facts={[
          {label: t`Card`, value: cardName(card, t`Card`)},
          ...(expiry ? [{label: t`Valid until`, value: expiry}] : []),
        ]}
      />
      <SheetGroup>
        <SheetRow
          icon={Trash}
          tint={danger}
          label={t`Remove this card`}
          testID="walletCardRemove"
          onPress={onRemove}
        />
      </SheetGroup>
    </SheetScroll>
  )
}

/**
 * The caller gives it the card's id as key, so another card gets a fresh page: no old failure
 * text, and a ref of its own.
 */
function RemovePage({card, onRemoved}: {card: SavedCard; onRemoved: () => void}) {
  const {t} = useLingui()
  const {mutateAsync: deleteCard} = useSureDeletePaymentMethodMutation()
  const [hasFailed, setFailed] = useState(false)
  const {isBusy, once} = useOnce()
  const name = isolated(cardName(card, t`Card`))
  // By the time the answer comes, the sheet can show another card.
  const isShown = useRef(true)
  // The ref is set again on mount because React's Strict Mode runs cleanup and setup once more in
  // development; with the cleanup alone it would stay false.
  useEffect(() => {
    isShown.current = true
    return () => {
      isShown.current = false
    }
  }, [])
  const remove = async () => {
    try {
      // Clears an earlier failure, so a second try shows the question again and not the old error.
      setFailed(false)
      await deleteCard(card.id)
    } catch (error) {
      setFailed(true)
      // While the page is there, the failure stands in its text. Once it is gone nobody would see
      // that, so a toast tells it instead.
      if (!isShown.current)
        Toast.showError(error, t`The card could not be removed. Please try again.`)
      // Ends without PLACED, which only a removal that worked hands back to once.
      return
    }
    Toast.show(t`The card was removed`, {type: 'success'})
    // onRemoved closes whatever the sheet shows by now. Without this check a late answer for one
    // card would close the sheet on another.
    if (isShown.current) onRemoved()
    return PLACED
  }
  return (
    <SheetScroll
      fit
      foot={
        <SheetButton
          tone="strong"
          testID="walletCardRemoveConfirm"
          label={isBusy ? t`Removing` : t`Remove`}
          hint={t`Removes the card from your wallet`}
          disabled={isBusy}
          onPress={() => once(remove)}
        />
      }
    >
      <SheetHead title={t`Remove this card?`} />
      <SheetNoteText>
        {hasFailed
          ? t`The card could not be removed. Please try again.`
          : t`${name} will no longer be offered when you pay.`}
      </SheetNoteText>
    </SheetScroll>
  )
}

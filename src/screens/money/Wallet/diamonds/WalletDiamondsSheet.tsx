/*
 * Runs the wallet's sheet for cashing out diamonds as a small set of pages, with one of them shown
 * at a time. The current page is a tagged value that carries what it needs, such as the number of
 * diamonds to confirm or the request to cancel. Page components don't navigate themselves: they
 * call back, and this component sets the next page. The typed amount is held here, beside the
 * page.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {MirvakSheet, useSheetPages} from '@/components/MirvakSheet'
import type {PayoutRequest} from '@/lib/money/api/diamond-payouts'
import {AmountPage} from './AmountPage'
import {CancelPage} from './CancelPage'
import {ConfirmPage} from './ConfirmPage'
import {HistoryPage} from './HistoryPage'
import {HomePage} from './HomePage'
import {MethodPage} from './MethodPage'
import {SentPage} from './SentPage'

export type Page =
  | {is: 'home' | 'amount' | 'method' | 'history'}
  | {is: 'confirm'; diamonds: number}
  | {is: 'sent'; diamonds: number; usd: number}
  | {is: 'cancel'; request: PayoutRequest}

const FIRST: Page = {is: 'home'}

/**
 * Gives the page that the back control leads to. 'home' and 'sent' match no case, so the result is
 * undefined and the sheet gets no onBack; from 'sent' there is thus no way back to confirming a
 * request that has already gone out.
 */
const parentOf = ({is}: Page): Page | undefined => {
  switch (is) {
    case 'amount':
    case 'method':
    case 'history':
      return FIRST
    case 'confirm':
      return {is: 'amount'}
    case 'cancel':
      return {is: 'history'}
  }
}

interface Props {
  open: boolean
  onClose: () => void
}

/** Where people turn the diamonds from gifts into money. */
export function WalletDiamondsSheet({open, onClose}: Props) {
  const {t} = useLingui()
  const [page, setPage] = useSheetPages<Page>(open, FIRST)
  /** It outlasts a visit to another page. */
  const [amount, setAmount] = useState('')
  const parent = parentOf(page)
  // Every way of closing that is wired here goes through this, so a reopened sheet doesn't begin
  // with an old amount.
  const close = () => {
    onClose()
    setAmount('')
  }
  return (
    <MirvakSheet
      open={open}
      onClose={close}
      onBack={parent && (() => setPage(parent))}
      label={t`Your diamonds`}
      hint={t`Turns diamonds into money, and shows what you have asked for`}
      testID="walletDiamondsSheet"
    >
      {page.is === 'home' && <HomePage onGo={is => setPage({is})} />}
      {page.is === 'amount' && (
        <AmountPage
          amount={amount}
          onAmount={setAmount}
          onMethod={() => setPage({is: 'method'})}
          onNext={diamonds => setPage({is: 'confirm', diamonds})}
        />
      )}
      {page.is === 'confirm' && (
        <ConfirmPage
          diamonds={page.diamonds}
          isOpen={open}
          onSent={(usd, isWatched) => {
            // The amount is cleared even when isWatched is false, because the request is out
            // either way. Just the move to 'sent' depends on isWatched.
            setAmount('')
            if (isWatched) setPage({is: 'sent', diamonds: page.diamonds, usd})
          }}
        />
      )}
      {page.is === 'sent' && <SentPage usd={page.usd} onClose={close} />}
      {page.is === 'method' && <MethodPage isOpen={open} onSaved={() => setPage(FIRST)} />}
      {page.is === 'history' && (
        <HistoryPage onCancel={request => setPage({is: 'cancel', request})} />
      )}
      {page.is === 'cancel' && (
        <CancelPage request={page.request} isOpen={open} onDone={() => setPage({is: 'history'})} />
      )}
    </MirvakSheet>
  )
}

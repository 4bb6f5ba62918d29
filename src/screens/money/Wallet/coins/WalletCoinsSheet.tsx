import {useLingui} from '@lingui/react/macro'
import {MirvakSheet, useSheetPages} from '@/components/MirvakSheet'
import type {CoinPack} from '@/lib/money/store-catalogue'
import {ConfirmPage} from './ConfirmPage'
import {DonePage, FailedPage} from './ends'
import {StorePage} from './StorePage'

type Page =
  | {is: 'store'}
  | {is: 'confirm'; pack: CoinPack}
  | {is: 'done'; coins: number}
  | {is: 'failed'; pack: CoinPack; message: string}

const FIRST: Page = {is: 'store'}

interface Props {
  open: boolean
  onClose: () => void
}

/** Where people buy coins: the packs, the purchase of one, and what came of it. */
export function WalletCoinsSheet({open, onClose}: Props) {
  const {t} = useLingui()
  const [page, setPage] = useSheetPages<Page>(open, FIRST)
  const hasBack = page.is === 'confirm' || page.is === 'failed'
  return (
    <MirvakSheet
      open={open}
      onClose={onClose}
      onBack={hasBack ? () => setPage(FIRST) : undefined}
      label={t`Buy coins`}
      hint={t`Sells packs of coins, and restores earlier purchases`}
      testID="walletCoinsSheet"
    >
      {page.is === 'store' && <StorePage onPick={pack => setPage({is: 'confirm', pack})} />}
      {page.is === 'confirm' && (
        <ConfirmPage
          pack={page.pack}
          isOpen={open}
          onDone={coins => setPage({is: 'done', coins})}
          onFailed={message => setPage({is: 'failed', pack: page.pack, message})}
        />
      )}
      {page.is === 'done' && <DonePage coins={page.coins} onClose={onClose} />}
      {page.is === 'failed' && (
        <FailedPage
          message={page.message}
          onRetry={() => setPage({is: 'confirm', pack: page.pack})}
          onArrived={coins => setPage({is: 'done', coins})}
        />
      )}
    </MirvakSheet>
  )
}

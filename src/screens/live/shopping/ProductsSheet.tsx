import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {MirvakSheet, useSheetPages} from '@/components/MirvakSheet'
import type {LivePin} from '@/lib/live/api/live-shopping'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {ChoosePage} from './ChoosePage'
import {PinPage} from './PinPage'
import {ProductsPage} from './ProductsPage'

interface Props {
  open: boolean
  streamId: string
  pins: LivePin[]
  isHost: boolean
  hostDid: string | undefined
  onOrder: (pin: LivePin, product: CommerceProduct) => void
  onClose: () => void
}

type Page = 'products' | 'choose' | {pin: LivePin; product: CommerceProduct}

const PAGE_SHARE = 0.86

/** Everything that is on sale in a live. Its host chooses here what that is. */
export function ProductsSheet({open, hostDid = '', onClose, ...rest}: Props) {
  const {t} = useLingui()
  const {streamId} = rest
  const {height} = useWindowDimensions()
  const [page, setPage] = useSheetPages<Page>(open, 'products')
  const isFirst = page === 'products'
  const toFirst = () => setPage('products')
  return (
    <MirvakSheet
      open={open}
      onClose={onClose}
      onBack={isFirst ? undefined : toFirst}
      rest={isFirst ? undefined : Math.round(height * PAGE_SHARE)}
      label={t`Products`}
      testID="liveProducts"
      resetKey={page}
    >
      {page === 'products' ? (
        <ProductsPage
          {...rest}
          onChoose={() => setPage('choose')}
          onPin={(pin, product) => setPage({pin, product})}
        />
      ) : page === 'choose' ? (
        <ChoosePage streamId={streamId} hostDid={hostDid} />
      ) : (
        <PinPage {...page} streamId={streamId} onDone={toFirst} />
      )}
    </MirvakSheet>
  )
}

import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import * as Layout from '@/components/Layout'
import {Empty} from '@/components/notes/Empty'
import {NotShown} from '@/components/trade/NotShown'
import {NEW_LISTING} from '@/lib/shop/listings/form'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useMirvakIsAdult} from '@/state/age/adult-flag'
import {useSession} from '@/state/session'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useProductQuery} from '@/state/shop/queries/products'
import {Editor} from './Editor'
import {EditorLoading} from './pieces'

/** Where a seller writes a listing, a new one or one that exists. */
export function ListingEditorScreen({route}: ScreenProps<'EditProduct'>) {
  const {t} = useLingui()
  const {productId, projectId} = route.params
  const isNew = productId === NEW_LISTING
  const isTooYoung = useMirvakIsAdult() === false
  useMinimalShell()
  return (
    <Layout.Screen testID="listingEditor">
      <Layout.ViewHeader title={isNew ? t`New listing` : t`Edit listing`} />
      {!isNew ? (
        <Existing productId={productId} />
      ) : isTooYoung ? (
        <Empty icon={Bag} sentence={t`Selling is for people aged 18 and over.`} page />
      ) : (
        <Editor projectId={projectId} />
      )}
    </Layout.Screen>
  )
}

function Existing({productId}: {productId: string}) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {data, error, isFetching, refetch} = useProductQuery(productId)
  // The form begins with what the shop says now, and keeps what is typed from then on.
  const [opened, setOpened] = useState<CommerceProduct>()
  if (!opened && data && !isFetching) setOpened(data)

  if (opened && opened.sellerDid !== currentAccount?.did) {
    return <Empty icon={Bag} sentence={t`Only its seller can change this listing.`} page />
  }
  if (opened) return <Editor product={opened} />
  if (!error || isFetching) return <EditorLoading />
  return (
    <NotShown
      error={error}
      gone={{icon: Bag, title: t`This product is no longer there`}}
      sentence={t`This product could not be loaded.`}
      onRetry={refetch}
    />
  )
}

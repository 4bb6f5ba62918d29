import {useLingui} from '@lingui/react/macro'
import {Bookmark} from '@/components/icons/Bookmark'
import {useActionCopy} from '@/components/library/purchase-words'
import {useOpenPurchase} from '@/components/library/useOpenPurchase'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {type ShelfEntry, shelfAssetLabel} from '@/lib/library/shelf'
import {useShelfPurchases} from '@/state/library/queries/shelf/purchases'
import {useAskAgain} from '@/state/orders/useAskAgain'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useToLastPage} from '@/state/trade/queries/pages'

interface Props {
  orderIds: readonly string[]
  /** They were paid for this moment: the shop may not know of it yet. */
  isNew?: boolean
}

/** The files that were bought with these orders, which lie on the shelf and open from here, too. */
export function OrderFiles({orderIds, isNew = false}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {purchases, query} = useShelfPurchases()
  useToLastPage(query)
  const own = purchases.filter(({entitlement: bought}) => orderIds.includes(bought?.orderId ?? ''))
  const isAwaited = isNew && !own.length
  useAskAgain(query.refetch, isAwaited)
  return (
    <Surface title={t`On your shelf`}>
      {own.map(entry => (
        <File key={entry.entitlement!.downloadId} entry={entry} />
      ))}
      {!own.length && (
        <Row
          testID="orderShelf"
          icon={Bookmark}
          title={t`Your shelf`}
          subtitle={
            isAwaited ? t`The file lies there as soon as your payment has arrived.` : undefined
          }
          subtitleLines="all"
          chevron
          onPress={() => navigation.navigate('LibrarySaved')}
        />
      )}
    </Surface>
  )
}

function File({entry}: {entry: ShelfEntry}) {
  const open = useOpenPurchase()
  const {actionCopy} = useActionCopy()
  const {fileName, fileType, productTitle, downloadId} = entry.entitlement!
  const kind = shelfAssetLabel(fileName, fileType)
  const {label, note, hint} = actionCopy(entry.state, kind)
  // Its way out would be the order, which is this page.
  const isOver = entry.state === 'expired'
  return (
    <Row
      testID={`orderFile-${downloadId}`}
      icon={Bookmark}
      title={fileName || productTitle}
      titleLines={2}
      subtitle={isOver ? note : label}
      accessibilityHint={isOver ? undefined : hint}
      chevron={!isOver}
      onPress={isOver ? undefined : () => open(entry, kind)}
    />
  )
}

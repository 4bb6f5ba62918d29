/*
 * Lets the seller search their products on sale and put them into a collection or take them out,
 * inside a sheet. The typed words go to the product search, whose matches fill the list, and
 * further pages are fetched as its end is reached. Whether a row is ticked comes from two sources
 * the parent passes in, the saved members and the moves under way; a press asks the parent's move
 * for the opposite. Nothing about membership is stored here.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {CircleCheck_Stroke2_Corner0_Rounded as Ticked} from '@/components/icons/CircleCheck'
import {CirclePlus_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/CirclePlus'
import {LoadError} from '@/components/List/LoadError'
import {NextPage} from '@/components/List/NextPage'
import {SHEET, useSheetGrow, useSheetHead} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {ListBody} from '@/components/scroll-body/ListBody'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {useFoundProducts} from '@/components/shop/seller-list/useFoundProducts'
import {Field} from '@/components/studio-kit/Field'
import {Icon} from '@/components/studio-kit/Icon'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {money} from '@/components/trade/money'
import {coverOf} from '@/lib/shop/listings/cover'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useSession} from '@/state/session'
import type {Members} from '@/state/shop/seller/useMembers'

/**
 * The moves under way and the function that starts one come from Members. The parent passes them
 * in so that this sheet and the grid behind it follow the same changes.
 */
interface Props extends Members {
  /** The ids of what is in it. */
  members: readonly string[]
}

/** The own products that are on sale. A press puts one into the collection, or takes it out again. */
export function AddProducts({members, moving, move}: Props) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {bottom} = useSafeAreaInsets()
  const {grow} = useSheetGrow()
  const [typed, setTyped] = useState('')
  // Runs on each change of the typed words. Only active products are asked for, which is why the
  // empty text speaks of what is on sale.
  const {found, query} = useFoundProducts({
    sellerDid: currentAccount?.did,
    status: 'active',
    words: typed,
  })
  // With words typed and pages left, no match yet does not mean no match at all, so loading rows
  // stand in for "No product matches." An error ends this waiting, otherwise the retry row could
  // not appear. With nothing typed, an empty result is taken as final.
  const readsOn = typed !== '' && query.hasNextPage && !query.isError
  useSheetHead(t`Add products`)
  // Runs after the first render, and again only if grow itself changes.
  useEffect(grow, [grow])
  return (
    <View style={{flex: 1, paddingTop: SHEET.HEAD_H}}>
      <View style={{paddingHorizontal: SHEET.SIDE, paddingBottom: 8}}>
        <Field kind="search" label={t`Search products`} value={typed} onChangeText={setTyped} />
      </View>
      <ListBody
        data={found}
        extraData={[moving, members]}
        keyExtractor={({id}) => id}
        keyboardDismissMode="on-drag"
        contentContainerStyle={{paddingBottom: bottom + 24, paddingHorizontal: SHEET.SIDE}}
        onEndReached={() => {
          // The end can be reached repeatedly while a page is on its way. Checking isFetching
          // rather than only the next-page flag also holds back while loaded pages are being
          // refreshed.
          if (query.hasNextPage && !query.isFetching) {
            // Should a fetch have started since the last render, this option leaves it running
            // instead of cancelling it and starting over.
            void query.fetchNextPage({cancelRefetch: false})
          }
        }}
        ListFooterComponent={found.length ? <NextPage query={query} /> : null}
        ListEmptyComponent={
          query.isPending || readsOn ? (
            <Loading rows={6} leading="thumb" subtitle />
          ) : query.isError ? (
            <LoadError
              variant="row"
              sentence={t`The products could not be loaded.`}
              onRetry={() => void query.refetch()}
            />
          ) : (
            <Empty
              sentence={typed ? t`No product matches.` : t`Nothing of yours is on sale yet.`}
            />
          )
        }
        renderItem={({item}) => {
          const {title} = item
          // A move under way wins over the saved members. The ?? matters, as false is a real
          // answer here: with members ["a"] and moving a → false, the row shows a plus at once,
          // and a press calls move("a", true). With || the old membership would show again. Both
          // sources are in extraData because they can change while the products stay the same.
          const isIn = moving.get(item.id) ?? members.includes(item.id)
          return (
            <Row
              testID={`pick-${item.id}`}
              leading={<ProductThumb uri={coverOf(item)} />}
              title={title}
              subtitle={money(item.price, item.currency)}
              trailing={
                <Icon icon={isIn ? Ticked : Plus} size="lg" tone={isIn ? 'accent' : 'muted'} />
              }
              accessibilityLabel={isIn ? t`${title}, in the collection` : title}
              accessibilityHint={isIn ? t`Removes it` : t`Puts it into the collection`}
              onPress={() => move(item.id, !isIn)}
            />
          )
        }}
      />
    </View>
  )
}

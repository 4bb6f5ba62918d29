import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {View} from 'react-native'
import {Error as LoadError} from '@/components/List/Error'
import {NextPage} from '@/components/List/NextPage'
import {MirvakSheet, SHEET, useSheetGrow, useSheetHead} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {ListBody} from '@/components/scroll-body/ListBody'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useSession} from '@/state/session'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {ProductRow} from './ProductRow'

interface Props {
  onChoose: (product: CommerceProduct) => void
}

/** What one has on sale. */
export const useOwnProducts = () =>
  useSellerProductsQuery(useSession().currentAccount?.did ?? '', 'active')

/** Chooses the product that a story shows. */
export function ProductSheet({
  open,
  onClose,
  ...rest
}: Props & {open: boolean; onClose: () => void}) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} onClose={onClose} label={t`Show a product`} testID="productSheet">
      <Products {...rest} />
    </MirvakSheet>
  )
}

function Products({onChoose}: Props) {
  const {t} = useLingui()
  const {grow} = useSheetGrow()
  const {bottom} = useSafeAreaInsets()
  const query = useOwnProducts()
  const {data, error, hasNextPage, isFetching, refetch, fetchNextPage} = query
  useSheetHead(t`Show a product`)
  useEffect(grow, [grow])
  return (
    <View style={[a.flex_1, {paddingTop: SHEET.HEAD_H}]}>
      {data ? (
        <ListBody
          data={data.pages.flatMap(({products}) => products)}
          keyExtractor={({id}) => id}
          renderItem={({item}) => (
            <View style={{paddingHorizontal: SHEET.SIDE, paddingBottom: 8}}>
              <ProductRow item={item} onSelect={onChoose} />
            </View>
          )}
          ListEmptyComponent={<Empty sentence={t`You have nothing on sale.`} />}
          ListFooterComponent={<NextPage query={query} />}
          onEndReached={() => {
            if (hasNextPage && !isFetching && !error) void fetchNextPage()
          }}
          contentContainerStyle={{paddingBottom: bottom + 24}}
        />
      ) : error && !isFetching ? (
        <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
      ) : (
        <View style={{paddingHorizontal: SHEET.SIDE}}>
          <Loading rows={6} leading="thumb" subtitle />
        </View>
      )}
    </View>
  )
}

import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {LoadError} from '@/components/List/LoadError'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {useFoundProducts} from '@/components/shop/seller-list/useFoundProducts'
import {Field} from '@/components/studio-kit/Field'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {coverOf} from '@/lib/shop/listings/cover'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'

/** One of the own products that are on sale. */
export function ProductChoice({onChoose}: {onChoose: (product: CommerceProduct) => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const did = useSession().currentAccount?.did ?? ''
  const [words, setWords] = useState('')
  const {products, found, query} = useFoundProducts({sellerDid: did, status: 'active', words})
  const {isPending, isError, hasNextPage, isFetchingNextPage} = query
  // A search stands over what is there already.
  if (isPending && !words) return <Loading rows={4} leading="thumb" subtitle />
  if (isError && !products.length) {
    return (
      <LoadError
        variant="row"
        sentence={t`The products could not be loaded.`}
        onRetry={() => void query.refetch()}
      />
    )
  }
  return (
    <View style={a.gap_md}>
      {products.length > 5 && (
        <Field kind="search" label={t`Search products`} value={words} onChangeText={setWords} />
      )}
      {found.length > 0 ? (
        <Surface>
          {found.map(product => (
            <ProductRow key={product.id} product={product} onPress={() => onChoose(product)} />
          ))}
        </Surface>
      ) : words && (isPending || hasNextPage) && !isError ? (
        <Loading rows={4} leading="thumb" subtitle />
      ) : (
        <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
          {words ? t`No product matches.` : t`Put something on sale first.`}
        </Text>
      )}
      {hasNextPage && (
        <Button
          label={t`More products`}
          size="small"
          color="secondary"
          disabled={isFetchingNextPage}
          onPress={() => void query.fetchNextPage()}
        >
          <ButtonText>{t`More products`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

interface RowProps {
  product: CommerceProduct
  onPress: () => void
  hint?: string
}

export const ProductRow = ({product, onPress, hint}: RowProps) => (
  <Row
    testID={`draftProduct-${product.id}`}
    leading={<ProductThumb uri={coverOf(product)} icon={Bag} />}
    title={product.title}
    titleLines={2}
    subtitle={writePrice(product.price, product.currency)}
    accessibilityHint={hint}
    chevron
    onPress={onPress}
  />
)

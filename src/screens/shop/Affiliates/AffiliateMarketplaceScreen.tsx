/*
 * Lets people browse products that sellers offer for recommendation, in an order they choose. The
 * chosen chip is kept in state and passed to the marketplace query, so choosing another asks for
 * that order instead of sorting here. The products inside the answer are then lifted out for the
 * short list, which draws a MarketplaceProductCard for each.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Empty} from '@/components/notes/Empty'
import {ShortList} from '@/components/shop/seller-list/ShortList'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {useAffiliateMarketplaceQuery} from '@/state/shop/queries/affiliates'
import {MarketplaceProductCard} from './MarketplaceProductCard'

/**
 * These values are both the chip keys and what the query receives, so a new order needs a chip
 * below and a query that accepts it.
 */
type Sort = 'commission' | 'sales' | 'newest'

/** What sellers let others recommend. */
export function AffiliateMarketplaceScreen() {
  const {t} = useLingui()
  // Starts with the highest commission and is not kept once the screen is unmounted.
  const [sort, setSort] = useState<Sort>('commission')
  const query = useAffiliateMarketplaceQuery({sort})
  return (
    <StudioScreen testID="affiliateMarketplace">
      <StudioHead
        title={t`Earn by sharing`}
        pills={
          <FilterChips<Sort>
            label={t`Sort by`}
            items={[
              {key: 'commission', label: t`Highest commission`},
              {key: 'sales', label: t`Most sold`},
              {key: 'newest', label: t({message: 'Newest', context: 'Products'})},
            ]}
            chosen={sort}
            onChoose={setSort}
          />
        }
      />
      <ShortList
        hasRows
        query={{...query, data: query.data?.products}}
        failure={t`The products could not be loaded.`}
        empty={
          <Empty
            icon={Bag}
            sentence={t`No seller is looking for recommendations right now.`}
            page
          />
        }
      >
        {product => <MarketplaceProductCard product={product} />}
      </ShortList>
    </StudioScreen>
  )
}

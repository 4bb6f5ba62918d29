import {type Query, useQueryClient} from '@tanstack/react-query'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

const {attributionOverview, sellerPayouts, storefrontAnalytics} = COMMERCE_QUERY_KEYS
const OF_MARKET: unknown[] = [
  attributionOverview,
  sellerPayouts,
  storefrontAnalytics,
  'commerce-seller-affiliates',
]

const isFigure = ({queryKey: [root]}: Query) =>
  String(root).startsWith('analytics-') || OF_MARKET.includes(root)

/** All figures on screen at once, whichever section they stand in. */
export function useFigureQueries() {
  const queryClient = useQueryClient()
  const ask = async (predicate: (query: Query) => boolean) => {
    const asked = queryClient.getQueryCache().findAll({type: 'active', predicate})
    await queryClient.refetchQueries({type: 'active', predicate: query => asked.includes(query)})
    return asked.map(({state}) => state)
  }
  return {
    refresh: () => ask(isFigure),
    /** What failed with one of them did so for the same reason, most of the time. */
    tryAgain: () => ask(query => isFigure(query) && query.state.status === 'error'),
  }
}

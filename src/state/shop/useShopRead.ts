import {useOwnStoreQuery} from '@/state/money/queries/seller'

/** The shop whose profile is edited. `store` is null for whoever has none. */
export function useShopRead() {
  const {data, error, isFetching, refetch} = useOwnStoreQuery()
  const store = data && (data.storeName === undefined ? null : data)
  return {store, error: isFetching ? null : error, retry: () => void refetch()}
}

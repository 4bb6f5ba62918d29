/*
 * Keeps the draft's priceCurrency in step with the currency found for the country of its place. An
 * effect compares the two and, when they differ, rewrites the draft through pricedIn. The caller
 * can wait on isReady, which turns true once the store query has stopped loading.
 */
import {useEffect, useEffectEvent} from 'react'
import {type ProjectDraft, pricedIn, townIsSure} from '@/lib/business/draft/draft'
import {useCurrency} from '@/state/business/useCurrency'
import {useOwnStoreQuery} from '@/state/money/queries/seller'

/** What is priced in the questions is priced in the currency that stands beside it. */
export function useShownCurrency(
  {kind, place, priceCurrency}: ProjectDraft,
  change: (next: (draft: ProjectDraft) => ProjectDraft) => void,
) {
  const {isLoading} = useOwnStoreQuery()
  const currency = useCurrency(place?.country)
  // Other kinds, a town that is not sure and a store that is still loading all leave the draft's
  // currency as it is.
  const isShown = (kind === 'stay' || kind === 'services') && townIsSure(place) && !isLoading
  // As an effect event it sees the latest change and currency without being a dependency, so a new
  // change function does not run the effect again.
  const follow = useEffectEvent(() => change(draft => pricedIn(draft, currency)))
  useEffect(() => {
    if (isShown && priceCurrency !== currency) follow()
  }, [isShown, priceCurrency, currency])
  return {isReady: !isLoading}
}

import {useMutation, useQueryClient} from '@tanstack/react-query'
import {readFoodSettings, saveFoodSettings} from '@/lib/food/api/requests'
import {STALE} from '@/state/queries'
import {refresh, useCommerceQuery} from '@/state/trade/queries/hooks'
import {FOOD_QUERY_KEYS as KEYS} from './keys'

/** How the seller's kitchen works. */
export const useFoodSettingsQuery = (enabled = true) =>
  useCommerceQuery([KEYS.settings], readFoodSettings, {
    staleTime: STALE.MINUTES.ONE,
    isOwn: true,
    enabled,
  })

/** What was saved shows at once, and is then read again. */
export function useSaveFoodSettingsMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: saveFoodSettings,
    // One after the other: two quick presses on a switch leave it as the second one said.
    scope: {id: KEYS.settings},
    onSuccess: saved => void queryClient.setQueryData([KEYS.settings], saved),
    // Also when it failed: a kitchen can be open although the answer was lost.
    onSettled: () => void refresh(queryClient, [KEYS.settings]),
  })
}

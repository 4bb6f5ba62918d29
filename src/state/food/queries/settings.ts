import {useMutation, useQueryClient} from '@tanstack/react-query'
import {createOwnSerial} from '@/lib/async/own-serial'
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

/** Two quick presses on a switch leave it as the second one said. */
const inTurn = createOwnSerial()

/** What was saved shows at once, and is then read again. */
export function useSaveFoodSettingsMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (change: Parameters<typeof saveFoodSettings>[0]) =>
      inTurn(KEYS.settings, () => saveFoodSettings(change)),
    onSuccess: saved => void queryClient.setQueryData([KEYS.settings], saved),
    // Also when it failed: a kitchen can be open although the answer was lost.
    onSettled: () => void refresh(queryClient, [KEYS.settings]),
  })
}

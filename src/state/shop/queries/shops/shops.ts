import {queryOptions, useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {registerAccountReset} from '@/base/account-scope'
import {createOwnSerial} from '@/lib/async/own-serial'
import {getShopsOf, type Shop, setShopFollow} from '@/lib/shop/api/shops'
import {STALE} from '@/state/queries'

export const shopsOfKey = (ownerDid?: string) => ['shops', 'of', ownerDid ?? '']

export const shopsOf = (ownerDid?: string) =>
  queryOptions({
    queryKey: shopsOfKey(ownerDid),
    queryFn: () => getShopsOf(ownerDid!),
    enabled: !!ownerDid,
    staleTime: STALE.MINUTES.ONE,
  })

export const useShopsOfQuery = (ownerDid?: string) => useQuery(shopsOf(ownerDid))

/** The presses on one shop that are on their way. */
interface Line {
  waiting: number
  /** The shop as the backend has it. */
  stands: Partial<Shop>
}

const lines = new Map<string, Line>()
const inTurn = createOwnSerial()
registerAccountReset('follows of shops', () => lines.clear())

interface Press {
  id: string
  on: boolean
}

/** Follows a shop, or no longer does. It shows at once, and goes back when it is refused. */
export function useShopFollowMutation(ownerDid?: string) {
  const queryClient = useQueryClient()
  const queryKey = shopsOfKey(ownerDid)
  const change = (id: string, fields: Partial<Shop>) =>
    queryClient.setQueryData<Shop[]>(queryKey, shops =>
      shops?.map(shop => (shop.id === id ? {...shop, ...fields} : shop)),
    )
  return useMutation({
    // Pressed quickly, they must not arrive the other way round.
    mutationFn: ({id, on}: Press) => inTurn(id, () => setShopFollow(id, on)),
    onMutate({id, on}): Line {
      const shop = queryClient.getQueryData<Shop[]>(queryKey)?.find(shop => shop.id === id)
      const line = lines.get(id) ?? {waiting: 0, stands: {}}
      if (shop) {
        const {following, followers} = shop
        if (!line.waiting) line.stands = {following, followers}
        change(id, {following: on, followers: Math.max(0, followers + (on ? 1 : -1))})
      }
      line.waiting++
      lines.set(id, line)
      return line
    },
    onSuccess(reply, _press, line) {
      Object.assign(line.stands, reply)
    },
    onSettled(_reply, _error, {id}, line) {
      // What is shown belongs to the last press until that one has its answer.
      if (!line || --line.waiting) return
      lines.delete(id)
      change(id, line.stands)
    },
  })
}

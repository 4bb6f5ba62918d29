import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Where those come from who open something here. */
export const SHOP = 'shop'

export function useOpenService() {
  const navigation = useNavigationDeduped()
  return (serviceId: string) => navigation.push('ServiceDetail', {serviceId, source: SHOP})
}

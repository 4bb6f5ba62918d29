import {useLingui} from '@lingui/react/macro'
import {isolated} from '@/lib/strings/text'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {setStoreDid} from '@/state/studio/rooms/stores'
import {useServedToday} from '@/state/studio/served-today'
import {type DayPart, hasSome} from './DayParts'
import {useSaleLine} from './lines'

/** Whom the user serves today where they help out, shop by shop. */
export function useServed(now: Date, isRTL: boolean): DayPart[] {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine()
  return useServedToday(now).map(({place: {storeDid, name}, sales}) => {
    const shop = name ? isolated(name) : t`the shop`
    const open = () => {
      setStoreDid(storeDid)
      navigation.navigate('BookingsHub')
    }
    return {
      key: `served:${storeDid}`,
      isThere: hasSome(sales),
      section: {
        testID: 'todayServed',
        title: t`Your customers today at ${shop}`,
        lines: (sales ?? []).map(lineOf),
        isRTL,
        onOpen: open,
        onMore: open,
      },
    }
  })
}

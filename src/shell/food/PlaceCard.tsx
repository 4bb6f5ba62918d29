import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {FoodStore} from '@/lib/food/api/records'
import {fromCents} from '@/lib/food/cents'
import {Logo} from './kit'
import {useMoney} from './money'
import {useKitchenFacts} from './useKitchenFacts'

/** The kitchen at the head of its menu. */
export function PlaceCard({store}: {store: FoodStore}) {
  const {t} = useLingui()
  const {ink, muted, tone} = useSheetTones()
  const {row, inLine} = useReading()
  const money = useMoney()
  const {facts, delivery, isClosed} = useKitchenFacts(store)
  const least = store.delivery?.minimum_cents ?? 0
  const from = money(fromCents(least), store.currency)
  return (
    <View style={[row, a.align_center, a.gap_md, a.pb_md]}>
      <Logo uri={store.logo} name={store.name} size={64} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text
          emoji
          numberOfLines={2}
          style={[a.text_xl, a.font_bold, a.leading_tight, {color: ink}]}
        >
          {store.name}
        </Text>
        <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{facts}</Text>
        {isClosed ? (
          <Text style={[a.text_sm, a.leading_snug, {color: tone('warning')}]}>
            {store.allow_scheduled && store.times.length > 0
              ? t`You can order for later.`
              : t`You can look around until it opens.`}
          </Text>
        ) : (
          <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>
            {inLine(delivery, least > 0 && t`from ${from}`)}
          </Text>
        )}
      </View>
    </View>
  )
}

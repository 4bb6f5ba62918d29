import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {ActionConfirm} from '@/components/actions/stage/ActionConfirm'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {SentenceAction} from '@/lib/actions/action'
import {placeWord} from '@/lib/actions/words'
import {dishKey, type EatDish} from '@/lib/food/dishes'
import {prepWords} from '@/lib/food/labels'
import {soonText} from '@/lib/strings/dates'
import {isolated} from '@/lib/strings/text'
import {useOrderDish} from '@/state/food/useOrderDish'
import {useRequireAuth} from '@/state/session'
import {ActionDock} from './ActionDock'

interface Props {
  isShown: boolean
  /** Its tab is. */
  isInFront: boolean
  action?: SentenceAction
  dish?: EatDish
  onDrop: () => void
  onOrdered: () => void
}

/** The picked dish: where it goes, what it costs, and the way to have it. */
export function DishDock({isShown, isInFront, action, dish, onDrop, onOrdered}: Props) {
  // It keeps its words while it sinks.
  const [last, setLast] = useState(dish)
  if (dish && dish !== last) setLast(dish)
  const {orderDish, busy} = useOrderDish(isInFront)
  const requireAuth = useRequireAuth()
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const shown = dish ?? last
  if (!shown) return null
  const {item, store, total} = shown
  const price = money(total, item.currency || store.currency)
  const from = action?.slots.from?.value
  const at = action?.slots.at?.value.iso
  const place = from ? isolated(placeWord(message => i18n._(message), from)) : ''
  return (
    <ActionDock isShown={isShown} testID="dishDock">
      <View style={[row, a.align_center, a.gap_sm]}>
        <Text emoji numberOfLines={1} style={[a.flex_1, a.text_md, a.font_bold, a.leading_snug]}>
          {item.title}
        </Text>
        {!busy && (
          <Pressable
            role="button"
            accessibilityLabel={t`Choose another dish`}
            hitSlop={14}
            onPress={onDrop}
            style={({pressed}) => pressed && {opacity: 0.5}}
          >
            <Cross size="sm" fill={atoms.text_contrast_medium.color} />
          </Pressable>
        )}
      </View>
      <Text
        numberOfLines={3}
        style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}
      >
        {[
          at ? soonText(i18n, at) : prepWords(item, i18n),
          t({message: `To: ${place}. Cash on delivery.`, comment: 'Where a meal is brought'}),
        ]
          .filter(Boolean)
          .join('\n')}
      </Text>
      {at && <PhonesClocks place={store.place} at={[at]} />}
      <ActionConfirm
        place="dishes"
        // Who drops the dish in the two seconds has none, and who changes the place gets it there.
        key={JSON.stringify([isShown, dishKey(shown), total, action?.slots, action?.editing])}
        label={t`Order for ${price}`}
        hint={t`Places the order after two seconds. Until then you can undo it.`}
        busy={busy}
        disabled={!isShown}
        gate={requireAuth}
        onConfirm={async () => {
          if (action && (await orderDish(action, shown))) onOrdered()
        }}
      />
    </ActionDock>
  )
}

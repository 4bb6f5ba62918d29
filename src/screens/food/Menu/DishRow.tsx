/*
 * Draws dishes as rows of a list. One component turns a dish into a row with its picture, price,
 * sold-out state and number of choices, and leaves press and long press to its caller; the other
 * stacks such rows in one box and hands the pressed dish back without a section. Neither keeps
 * state of its own.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import {useReading} from '@/components/kit/reading'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {writePrice} from '@/lib/currency/currency'
import type {FoodItem} from '@/lib/food/api/records'

const THUMB = 52

interface Props {
  item: FoodItem
  onPress: () => void
  onLongPress?: () => void
}

/** A dish as its cook finds it again. */
export function DishRow({item, onPress, onLongPress}: Props) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const {id, title, image, price, currency, available, modifier_groups} = item
  // Counts the groups, not the options in them: a dish with a size of three options and a bread of
  // two reads "2 choices".
  const groups = modifier_groups.length
  // Is false while the dish is available and the translated words otherwise, so one value serves
  // the subtitle and the hint, where filter(Boolean) drops it.
  const soldOut = !available && t({message: 'Sold out', context: 'A dish'})
  return (
    <Row
      testID={`menuEditorDish-${id}`}
      leading={<ProductThumb uri={image} size={THUMB} icon={Pizza} />}
      title={title}
      titleLines={2}
      subtitle={inLine(
        currency && writePrice(price, currency),
        soldOut,
        groups > 0 && t`${plural(groups, {one: '# choice', other: '# choices'})}`,
      )}
      subtitleLines={2}
      accessibilityLabel={title}
      accessibilityHint={[soldOut, t`Changes the dish. Hold it to turn it off when it is sold out`]
        .filter(Boolean)
        .join('. ')}
      chevron
      onPress={onPress}
      onLongPress={onLongPress}
    />
  )
}

interface LooseProps {
  items: readonly FoodItem[]
  /** A dish that belongs to no section. */
  onOpen: (dish: FoodItem, section?: undefined) => void
}

/** The dishes that stand in no section. */
export function LooseDishes({items, onOpen}: LooseProps) {
  const {t} = useLingui()
  return (
    <Surface
      title={t`Not on the menu`}
      footnote={t`Buyers see these once you have put them into a section.`}
    >
      {items.map(item => (
        <DishRow key={item.id} item={item} onPress={() => onOpen(item)} />
      ))}
    </Surface>
  )
}

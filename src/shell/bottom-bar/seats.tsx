/*
 * Decides how each seat of the bar looks: its label, and its outlined and filled icons. The labels
 * are message descriptors, because this table is built once when the module loads and the words
 * must be translated later, in the language then in use.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {
  BulletList_Stroke2_Corner0_Rounded as Orders,
  BulletList_Filled_Corner0_Rounded as OrdersFilled,
} from '@/components/icons/BulletList'
import {
  HomeOpen_Stoke2_Corner0_Rounded as Today,
  HomeOpen_Filled_Corner0_Rounded as TodayFilled,
} from '@/components/icons/HomeOpen'
import {MirvakShopFilled as ShopFilled} from '@/components/icons/MirvakShopFilled'
import {ShoppingBag_Stroke2_Corner0_Rounded as Shop} from '@/components/icons/ShoppingBag'
import type {IconComponent} from '@/components/icons/template'
import {
  UserCircle_Stroke2_Corner0_Rounded as You,
  UserCircle_Filled_Corner0_Rounded as YouFilled,
} from '@/components/icons/UserCircle'
import {AskMirvakStill} from '@/components/star/drawing'
import type {V1_SEATS} from '@/state/shell/routes/v1'

/**
 * Taken from the list of seats, so a key added there fails to compile until `SEATS` has a drawing
 * for it.
 */
type SeatKey = (typeof V1_SEATS)[number]['key']

interface SeatDrawing {
  label: MessageDescriptor
  /** Outlined, and filled for the seat that is open. The assistant's seat has the star. */
  icons?: [IconComponent, IconComponent]
}

/** A seat's name may be shorter than that of its page. */
export const SEATS: Record<SeatKey, SeatDrawing> = {
  today: {label: msg({message: 'Today', context: 'Seat of the bar'}), icons: [Today, TodayFilled]},
  orders: {
    label: msg({message: 'Orders', context: 'Seat of the bar'}),
    icons: [Orders, OrdersFilled],
  },
  ask: {label: msg({message: 'Ask', context: 'Seat of the bar'})},
  shop: {label: msg({message: 'Shop', context: 'Seat of the bar'}), icons: [Shop, ShopFilled]},
  you: {label: msg({message: 'You', context: 'Seat of the bar'}), icons: [You, YouFilled]},
}

interface Props {
  seat: SeatKey
  size: number
  selected: boolean
  color: string
}

export function SeatIcon({seat, size, selected, color}: Props) {
  const {icons} = SEATS[seat]
  // A seat without icons gets the star, which takes only the size: `selected` and `color` change
  // nothing for it.
  if (!icons) return <AskMirvakStill size={size} />
  // The order of the pair matters: 0 is outlined, 1 is filled.
  const Icon = icons[selected ? 1 : 0]
  return <Icon width={size} fill={color} />
}

import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {CubeBoxIcon} from '@/components/icons/CubeBoxIcon'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Trending2_Stroke2_Corner2_Rounded as Trend} from '@/components/icons/Trending2'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import type {SheetIcon} from '@/components/MirvakSheet'

/** Of the studio's rooms, by their keys. */
export const ROOM_ICONS: {[room: string]: SheetIcon} = {
  bookings: Calendar,
  catalog: CubeBoxIcon,
  orders: Bag,
  money: Wallet,
  team: People,
  analytics: Trend,
  'store-settings': Gear,
  'my-availability': Clock,
}

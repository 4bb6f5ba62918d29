/*
 * Gives each room of Home its icon, looked up by the room's key in both the folder and the list.
 */
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {Live_Stroke2_Corner0_Rounded as Live} from '@/components/icons/Live'
import {MusicNote_Stroke2_Corner0_Rounded as Music} from '@/components/icons/MusicNote'
import {PageText_Stroke2_Corner0_Rounded as Page} from '@/components/icons/PageText'
import {Play_Stroke2_Corner0_Rounded as Play} from '@/components/icons/Play'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import type {IconComponent} from '@/components/icons/template'
import type {HomeRoomKey} from '@/state/home/home-rooms/rooms'

/**
 * Being a Record over HomeRoomKey, it must name all the keys: a new room does not pass the type
 * check until it has a mark here.
 */
export const ROOM_MARKS: Record<HomeRoomKey, IconComponent> = {
  explore: Compass,
  listen: Music,
  foryou: Sparkle,
  watch: Play,
  live: Live,
  read: Page,
  shop: Bag,
}

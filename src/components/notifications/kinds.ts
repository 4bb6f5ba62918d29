import {At_Stroke2_Corner0_Rounded as At} from '@/components/icons/At'
import {BellPlus_Stroke2_Corner0_Rounded as BellPlus} from '@/components/icons/BellPlus'
import {Contacts_Stroke2_Corner2_Rounded as Contacts} from '@/components/icons/Contacts'
import {Hashtag_Stroke2_Corner0_Rounded as Hashtag} from '@/components/icons/Hashtag'
import {Heart2_Filled_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import {Repeat} from '@/components/icons/Repeat'
import {Reply} from '@/components/icons/Reply'
import {ShieldCheck_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/ShieldCheck'
import {StarterPack} from '@/components/icons/StarterPack'
import type {IconComponent} from '@/components/icons/template'
import type {NotificationItemType} from '@/lib/notifications/group'

/** The glyph of each kind of row. */
export const GLYPHS: Record<NotificationItemType, IconComponent> = {
  'post-like': Heart,
  'like-via-repost': Heart,
  'feedgen-like': Heart,
  repost: Repeat,
  'repost-via-repost': Repeat,
  follow: PersonPlus,
  reply: Reply,
  mention: At,
  quote: Quote,
  'subscribed-post': BellPlus,
  'starterpack-joined': StarterPack,
  verified: Shield,
  unverified: Shield,
  'contact-match': Contacts,
  unknown: Hashtag,
}

/** Red is for a liked heart. */
export const isHeart = (type: NotificationItemType) => GLYPHS[type] === Heart

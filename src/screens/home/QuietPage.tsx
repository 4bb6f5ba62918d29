/*
 * Draws a plain page for a room from two tables: the room's key picks an icon from the map here,
 * and its label and line from the shared list of rooms. It keeps no state of its own. What it
 * shows follows from that key, the language and the theme.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Compass_Stroke2_Corner0_Rounded as Explore} from '@/components/icons/Compass'
import {Live_Stroke2_Corner0_Rounded as Live} from '@/components/icons/Live'
import {MusicNote_Stroke2_Corner0_Rounded as Listen} from '@/components/icons/MusicNote'
import {Newspaper_Stroke2_Corner2_Rounded as Read} from '@/components/icons/Newspaper'
import {Play_Stroke2_Corner2_Rounded as Watch} from '@/components/icons/Play'
import {ShoppingBag_Stroke2_Corner0_Rounded as Shop} from '@/components/icons/ShoppingBag'
import {Sparkle_Stroke2_Corner0_Rounded as ForYou} from '@/components/icons/Sparkle'
import type {IconComponent} from '@/components/icons/template'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type HomeRoomKey, homeRoom} from '@/state/home/home-rooms/rooms'

/**
 * Typed as a full record, so a key added to HomeRoomKey doesn't compile until it has an icon here.
 */
const icons: Record<HomeRoomKey, IconComponent> = {
  explore: Explore,
  listen: Listen,
  foryou: ForYou,
  watch: Watch,
  live: Live,
  read: Read,
  shop: Shop,
}

/** What a room shows that has no page of its own: its name, and what it is for. */
export function QuietPage({room}: {room: HomeRoomKey}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Relies on the list having an entry for the key: without one, this line would throw. Both texts
  // are message descriptors, which t() turns into words in the reader's language.
  const {label, line} = homeRoom(room)!
  const Icon = icons[room]
  return (
    <View style={[a.flex_1, a.align_center, a.justify_center, a.px_3xl]}>
      <View style={[a.p_xl, a.rounded_full, a.mb_xl, atoms.bg_contrast_50]}>
        <Icon width={32} fill={atoms.text_contrast_high.color} />
      </View>
      <Text style={[a.text_3xl, a.font_bold, a.text_center]}>{t(label)}</Text>
      <Text style={[a.text_md, a.text_center, a.mt_xs, atoms.text_contrast_medium]}>{t(line)}</Text>
    </View>
  )
}

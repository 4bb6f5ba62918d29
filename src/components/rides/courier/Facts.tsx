/*
 * Draws the head line of an errand: the title takes the room that is left, followed by the
 * distance and the price where they are known. The distance is worked out here from the two
 * places, while the price arrives as finished text.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {useAside} from '@/components/shop/market/MarketCard'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {kmApart} from '@/lib/places/label'
import type {RoadPlace} from '@/lib/rides/api/ride'

interface Props {
  title: string
  from: RoadPlace
  to: RoadPlace
  /** What is paid for it, as it is shown. */
  price?: string
}

/** What an errand is, how far it goes and what it brings. */
export function Facts({title, from, to, price}: Props) {
  const {muted} = useSheetTones()
  const {row} = useReading()
  const room = useRoomForWords()
  // Compared with undefined, so that a latitude of 0 still counts as a point. If either place
  // lacks one, km stays null.
  const hasPoints = from.lat !== undefined && to.lat !== undefined
  const km = hasPoints ? kmApart(from as Required<RoadPlace>, to as Required<RoadPlace>) : null
  // This is a hook, so it is called with a null km, too, instead of being skipped.
  const distance = useAside({km, minutes: 0})
  return (
    <View style={[row, a.align_center, a.gap_sm, room?.row]}>
      <Text
        accessibilityRole="header"
        style={[a.flex_1, a.text_lg, a.font_bold, a.leading_snug, room?.words]}
      >
        {title}
      </Text>
      {distance && <Text style={[a.text_md, a.tabular, {color: muted}]}>{distance}</Text>}
      {price && <Text style={[a.text_lg, a.font_semi_bold, a.tabular]}>{price}</Text>}
    </View>
  )
}

import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {Tile, TileLabel, type TileProps, TileSub} from './Tile'
import {useSheetTones} from './tones'

/** A place and how things stand there. No page of the app has one by now. */
export function StatusTile({
  label,
  state,
  tone,
  children,
  ...tile
}: TileProps & {state?: string; tone?: string}) {
  const {listed} = useReading()
  return (
    <Tile {...tile} label={listed([label, state])}>
      <TileLabel label={label} />
      {children}
      <View style={[a.flex_1, a.justify_end]}>
        <TileSub sub={state} tone={tone} />
      </View>
    </Tile>
  )
}

/** Something to be done, and the word that does it. */
export function ActionTile({
  label,
  text,
  action,
  children,
  ...tile
}: TileProps & {text: string; action: string}) {
  const {listed} = useReading()
  const {ink, accent} = useSheetTones()
  return (
    <Tile {...tile} label={listed([label, text])}>
      <TileLabel label={label} />
      <Text numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug, {color: ink}]}>
        {text}
      </Text>
      {children}
      <View style={[a.flex_1, a.justify_end]}>
        <Text numberOfLines={1} style={[a.text_sm, a.font_semi_bold, {color: accent}]}>
          {action}
        </Text>
      </View>
    </Tile>
  )
}

/*
 * Draws an emote by its id in a square box: as artwork where emoteArt has some, or else as the
 * text glyph that emoteGlyph gives.
 */
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {emoteGlyph} from '@/lib/voz/bursts/emotes'
import {DonkeyArt} from './DonkeyArt'

export const emoteArt = (id: string, size: number) =>
  id === 'donkey' ? <DonkeyArt size={size} /> : undefined

/** What was sent, as it is shown. An unknown id is nothing. */
export function EmoteMark({id, size}: {id: string; size: number}) {
  const art = emoteArt(id, size)
  const box = {width: size, height: size, alignItems: 'center', justifyContent: 'center'} as const
  if (art) return <View style={box}>{art}</View>
  return (
    <View style={box}>
      <Text
        emoji
        allowFontScaling={false}
        style={{
          fontSize: Math.round(size * 0.84),
          lineHeight: Math.round(size * 1.04),
          textAlign: 'center',
        }}
      >
        {emoteGlyph(id)}
      </Text>
    </View>
  )
}

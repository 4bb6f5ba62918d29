/*
 * Draws a small rounded picture of a game, or a plain gold disc when the name is not one of the
 * known games. It takes any string, so callers need not check the name first.
 */
import {Image} from 'expo-image'
import {memo} from 'react'
import {View} from 'react-native'
import Svg, {Circle} from 'react-native-svg'
import {isGame} from '@/lib/games/hub'
import {G, W} from '@/lib/games/look/hub'
import {gameTiles} from '../art'

interface Props {
  game: string
  size?: number
}

/** A game among others, at the size of a glyph. */
export const GameGlyph = memo(function GameGlyph({game, size = 22}: Props) {
  // This check also narrows the string to a game's id, which the lookup in gameTiles below relies
  // on.
  if (!isGame(game))
    return (
      <Svg width={size} height={size} viewBox="0 0 24 24">
        <Circle cx={12} cy={12} r={10} fill={G.gold} />
      </Svg>
    )
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: 0.22 * size,
        overflow: 'hidden',
        backgroundColor: W(0.05),
      }}
    >
      <Image source={gameTiles[game]} contentFit="cover" style={{width: size, height: size}} />
    </View>
  )
})

/*
 * Draws a game's picture as a square tile with round corners, on a gradient that belongs to the
 * game. The picture fills the tile, so the gradient shows wherever the picture is transparent or
 * not yet loaded.
 */
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, View} from 'react-native'
import type {GameId} from '@/lib/games/hub'
import {T} from '@/lib/games/look/table'
import {S} from '@/lib/voz/look/look'
import {gameTiles} from '../art'

/** What a game's picture lies on: sand, the cloth of the card table, the sea. */
export const GROUND: Readonly<Record<GameId, readonly [string, string]>> = {
  sig: [S.sandHigh, S.sandLow],
  mariass: [T.feltHigh, T.feltLow],
  ronda: ['#1F5673', '#0B2638'],
}

interface Props {
  game: GameId
  size: number
}

/** A game's tile. */
export function GameArt({game, size}: Props) {
  // Both layers share this box, so the shadow follows the same corners as the clipped picture. A
  // size of 100 gives a radius of 22.
  const box = {width: size, height: size, borderRadius: 0.22 * size}
  return (
    <View style={[styles.tile, box]}>
      <LinearGradient
        colors={GROUND[game]}
        start={{x: 0.2, y: 0}}
        end={{x: 0.8, y: 1}}
        style={[styles.ground, box]}
      >
        <Image source={gameTiles[game]} contentFit="cover" style={{width: size, height: size}} />
      </LinearGradient>
    </View>
  )
}

/**
 * The clip is on the inner layer only, apart from the shadow, which lies outside the box.
 */
const styles = StyleSheet.create({
  tile: {boxShadow: '0 4px 8px rgba(0,0,0,0.3)'},
  ground: {overflow: 'hidden'},
})

/*
 * Lays out the card games' artwork: the deck, card backs, felts, frames, game pictures and small
 * marks. Most groups loop over the lists and records that the games themselves export, so a new
 * back, felt or frame appears here without a change. Cloth supplies the felt gradient and the
 * wrapping, centred row under the cards and backs. The tables for the single games are components
 * of their own, placed between the deck and the backs.
 */
import {LinearGradient} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {ChipIcon} from '@/components/games/cards/ChipIcon'
import {FramedAvatar} from '@/components/games/cards/FramedAvatar'
import {PlayingCard} from '@/components/games/cards/PlayingCard'
import {CardBackArt} from '@/components/games/looks/CardBackArt'
import {GameArt} from '@/components/games/marks/GameArt'
import {GameGlyph} from '@/components/games/marks/GameGlyph'
import {GameIcon} from '@/components/games/marks/GameIcon'
import {GamesRow} from '@/components/games/row/GamesRow'
import {RondaStrip} from '@/components/ronda/RondaStrip'
import {atoms as a} from '@/components/theme'
import {GAMES} from '@/lib/games/hub'
import {G} from '@/lib/games/look/hub'
import {BACKS, DEFAULT_LOOKS, FELTS, FRAMES, feltLook} from '@/lib/games/look/looks'
import {DECK} from '@/lib/mariass/deck'
import {MariassTables} from './MariassTables'
import {Group, Line, useSay} from './pieces'
import {RondaCards} from './RondaCards'
import {RondaTables} from './RondaTables'

/** A hand, and the smallest that a table draws. */
const SIZES = [76, 44]
/**
 * Read once when the module loads, from the default felt, so the cloths do not follow a felt
 * chosen later.
 */
const {high, mid, low} = feltLook(DEFAULT_LOOKS.felt)

/** What lies on a card table, on its cloth. */
export function CardTable() {
  // Supplies only the group titles; the artwork is picked by card, id or game and needs no
  // wording.
  const say = useSay()
  // Each width draws the full deck and then one PlayingCard without a card. Where two lists are
  // crossed, the key joins game and size, because the game alone would occur three times among
  // siblings. The pictures run through all games at one size before the next, while the glyphs
  // show each game at its three sizes side by side.
  return (
    <View>
      {SIZES.map(width => (
        <Cloth key={width} colors={[high, mid, low]} gap={width / 12}>
          {DECK.map(card => (
            <PlayingCard key={card} card={card} width={width} />
          ))}
          <PlayingCard width={width} />
        </Cloth>
      ))}
      <RondaCards />
      <RondaTables />
      <MariassTables />
      <Cloth colors={[mid, low]}>
        {Object.entries(BACKS).map(([id, look]) => (
          <CardBackArt key={id} id={id} look={look} width={100} />
        ))}
      </Cloth>
      <Group title={say('Felts', 'أقمشة')}>
        {Object.entries(FELTS).map(([id, felt]) => (
          <LinearGradient
            key={id}
            colors={[felt.high, felt.mid, felt.low, felt.edge]}
            style={{width: 64, height: 64, borderRadius: 14}}
          />
        ))}
      </Group>
      <Group title={say('Frames', 'إطارات')}>
        {Object.keys(FRAMES).map(id => (
          <View key={id} style={a.p_sm}>
            <FramedAvatar frame={id} size={52} name="Amina" />
          </View>
        ))}
      </Group>
      <Group title={say('Games', 'ألعاب')}>
        {[84, 56, 40].flatMap(size =>
          GAMES.map(game => <GameArt key={`${game}${size}`} game={game} size={size} />),
        )}
      </Group>
      <View style={{marginHorizontal: -16}}>
        <GamesRow active />
        <RondaStrip active />
      </View>
      <Line style={{backgroundColor: G.night, padding: 16}}>
        {[...GAMES, 'drellin'].flatMap(game =>
          [42, 22, 16].map(size => <GameGlyph key={`${game}${size}`} game={game} size={size} />),
        )}
        {[30, 18, 14].map(size => (
          <ChipIcon key={size} size={size} />
        ))}
        {[32, 24, 16].map(size => (
          <GameIcon key={size} size={size} color={G.text} />
        ))}
      </Line>
    </View>
  )
}

/**
 * A tuple of at least two, as a gradient needs a start and an end; a plain string[] would not
 * prove that to the type check.
 */
type Colors = readonly [string, string, ...string[]]

/**
 * The negative side margin lets the cloth reach 16 past its parent on both sides. Spacing sits on
 * the inner View, since the gradient only paints the ground.
 */
const Cloth = ({
  colors,
  gap = 8,
  children,
}: {
  colors: Colors
  /**
   * The decks pass a twelfth of the card width, about 6.3 at 76 and 3.7 at 44, so the spacing
   * shrinks with the cards; the backs use this default.
   */
  gap?: number
  children: ReactNode
}) => (
  <LinearGradient colors={colors} style={{marginHorizontal: -16, marginBottom: 16}}>
    <View style={[a.flex_row, a.flex_wrap, a.justify_center, {gap, paddingVertical: 12}]}>
      {children}
    </View>
  </LinearGradient>
)

/*
 * Fills the evening page when nothing goes on, with a fan of game tiles, a few words and two
 * buttons. It decides nothing itself: what inviting and playing do comes in from outside. The fan
 * can also be used alone.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {HubButton} from '@/components/games/hub/kit'
import {GameArt} from '@/components/games/marks/GameArt'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {GAMES} from '@/lib/games/hub'
import {G, GT} from '@/lib/games/look/hub'

/**
 * The fan is reckoned around the second tile, which stands upright, 10 higher and on top. The
 * first goes 54 to the left, 4 down and is turned by -12 degrees; the third mirrors it. A fourth
 * would land at 108 with 24 degrees, so the fan is balanced only with three.
 */
const TILE = 84

/** One tile a game, spread like cards in a hand. */
export const Fan = () => (
  <View style={styles.fan}>
    {GAMES.map((game, i) => (
      <View
        key={game}
        style={{
          position: 'absolute',
          zIndex: i === 1 ? 1 : 0,
          transform: [
            {translateX: (i - 1) * 54},
            {translateY: i === 1 ? -10 : 4},
            {rotate: `${(i - 1) * 12}deg`},
          ],
        }}
      >
        <GameArt game={game} size={TILE} />
      </View>
    ))}
  </View>
)

interface Props {
  onInvite: () => void
  onPlay: () => void
}

/** Nothing goes on: somebody has to begin. */
export function Quiet({onInvite, onPlay}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  // The fade of 320 ms runs when the block is mounted, not each time its props change.
  return (
    <Animated.View entering={FadeIn.duration(320)} style={styles.block}>
      <Fan />
      <Text accessibilityRole="header" style={styles.title}>{t`A quiet evening`}</Text>
      <Text style={styles.line}>{t`Call your friends, or play against the house`}</Text>
      <View style={[row, styles.actions]}>
        <HubButton
          testID="tonightInvite"
          tone="ghost"
          label={t`Invite friends`}
          onPress={onInvite}
        />
        <HubButton
          testID="tonightPlay"
          tone="gold"
          label={t({message: 'Play', context: 'A game'})}
          hint={t`Shows all games`}
          onPress={onPlay}
        />
      </View>
    </Animated.View>
  )
}

/**
 * The tiles are placed absolutely and give their parent no height, so the fan sets its own: 84 +
 * 24 = 108, with room for the raised tile and the tilted corners.
 */
const styles = StyleSheet.create({
  block: {alignItems: 'center', paddingTop: 36, paddingBottom: 20},
  fan: {height: TILE + 24, alignItems: 'center', justifyContent: 'center'},
  title: {color: G.text, fontSize: GT.title, fontWeight: '700', textAlign: 'center', marginTop: 20},
  line: {color: G.textSoft, fontSize: GT.body, textAlign: 'center', marginTop: 4},
  actions: {gap: 10, marginTop: 20},
})

import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {GameController_Stroke2_Corner0_Rounded as Game} from '@/components/icons/GameController'
import {useReading} from '@/components/kit/reading'
import {LiveBattleIcon} from '@/components/live/icons'
import {LIVE} from '@/components/live/look'
import {
  SHEET,
  SheetButton,
  SheetHead,
  SheetNoteText,
  SheetScroll,
  useSheetInk,
} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {ACCENT, atoms as a} from '@/components/theme'
import {GAME_NAME} from '@/lib/games/hub'
import {LIVE_GAMES, type LiveGame} from '@/lib/live/api/streaming/streams'
import {useHaptics} from '@/state/preferences/useHaptics'
import {STAGES} from '../stages'

type Kind = 'duo' | LiveGame

interface Props {
  /** The one that runs. */
  game?: LiveGame
  onDuo?: () => void
  onPlay?: (game: LiveGame) => void
  /** Puts away the one that runs. */
  onEndGame: () => void
  /** A battle with another live runs. */
  duoGoing: boolean
}

/** What can be played or fought in a live: a battle with another one, and the games that have a table there. */
export function BattlePage({game, onDuo, onPlay, onEndGame, duoGoing}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const haptic = useHaptics()
  const [picked, setPicked] = useState<Kind | undefined>(onDuo && 'duo')
  const games = LIVE_GAMES.filter(one => STAGES[one] || one === game)
  const chosen = game ?? picked

  const start = () => {
    if (picked === 'duo') onDuo?.()
    else if (picked) onPlay?.(picked)
  }
  return (
    <SheetScroll
      foot={
        game ? (
          <SheetButton testID="liveGameEnd" label={t`End the game`} onPress={onEndGame} />
        ) : duoGoing ? null : (
          <SheetButton
            tone="strong"
            testID="liveBattleStart"
            label={picked === 'duo' ? t`Choose whom to challenge` : t`Start`}
            disabled={!picked}
            onPress={start}
          />
        )
      }
    >
      <SheetHead title={t`Battles`} />
      <View style={[row, a.flex_wrap, a.gap_md, styles.tiles]}>
        {(['duo', ...games] as const).map(kind => (
          <Tile
            key={kind}
            kind={kind}
            isChosen={kind === chosen}
            isOpen={!!(kind === 'duo' ? onDuo : onPlay)}
            onPress={() => {
              haptic('Light')
              setPicked(kind)
            }}
          />
        ))}
      </View>
      <SheetNoteText>
        {duoGoing
          ? t`A battle is under way. The next one can begin when it is over.`
          : chosen && chosen !== 'duo'
            ? t`The table takes the place of your picture: only your voice is live.`
            : t`Challenge somebody who is live, too: whoever is given more coins wins.`}
      </SheetNoteText>
    </SheetScroll>
  )
}

interface TileProps {
  kind: Kind
  isChosen: boolean
  isOpen: boolean
  onPress: () => void
}

function Tile({kind, isChosen, isOpen, onPress}: TileProps) {
  const {t} = useLingui()
  const {ink} = useSheetInk()
  const name = kind === 'duo' ? t`Duo battle` : t(GAME_NAME[kind])
  return (
    <Pressable
      testID={`liveBattle-${kind}`}
      role="radio"
      accessibilityLabel={name}
      aria-checked={isChosen}
      disabled={!isOpen}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.gap_sm,
        styles.tile,
        (pressed || !(isOpen || isChosen)) && {opacity: 0.45},
      ]}
    >
      <View style={[styles.frame, {borderColor: isChosen ? ink : 'transparent'}]}>
        <BattleArt kind={kind} />
      </View>
      <Text numberOfLines={1} style={[a.text_sm, a.font_semi_bold, {color: ink}]}>
        {name}
      </Text>
    </Pressable>
  )
}

/** Two sides that meet, or the felt of a table. */
function BattleArt({kind}: {kind: Kind}) {
  const isDuo = kind === 'duo'
  return (
    <View style={[styles.art, a.align_center, a.justify_center]}>
      <LinearGradient
        colors={isDuo ? [LIVE.red, LIVE.red, ACCENT, ACCENT] : ['#1C7C54', '#0F4C33']}
        locations={isDuo ? [0, 0.495, 0.505, 1] : undefined}
        start={{x: 0, y: 0.2}}
        end={{x: 1, y: 0.8}}
        style={StyleSheet.absoluteFill}
      />
      <View>
        {isDuo ? (
          <LiveBattleIcon width={40} height={40} fill={LIVE.white} />
        ) : (
          <Game width={36} fill={LIVE.white} />
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  tiles: {paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
  tile: {width: 104},
  frame: {width: 104, height: 104, borderRadius: 22, borderWidth: 2, padding: 3},
  art: {flex: 1, borderRadius: 17, overflow: 'hidden'},
})

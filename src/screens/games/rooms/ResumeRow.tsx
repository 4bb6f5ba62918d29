import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {GameArt} from '@/components/games/marks/GameArt'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {GAME_NAME, GAME_ROUTE, isGame} from '@/lib/games/hub'
import {G, GR, GT} from '@/lib/games/look/hub'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {dismissRecentGame, type RecentGame, useRecentGame} from '@/state/games/recent'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {AwayButton} from './AwayButton'

/** Goes on with the match that was left. */
export function useResume() {
  const navigation = useNavigationDeduped()
  return ({game, params}: RecentGame) => {
    if (!isGame(game)) return
    if (game === 'mariass' && params?.code) navigation.push('Mariass', {code: params.code})
    else if (params?.room) navigation.push('SigRoom', {code: params.code})
    else if (game === 'sig' && params?.code) navigation.push('SigTable', {code: params.code})
    else navigation.push(GAME_ROUTE[game])
  }
}

/** The match that was left last; nothing when there is none. */
export function ResumeRow() {
  const {t} = useLingui()
  const {row} = useReading()
  const haptics = useHaptics()
  const resume = useResume()
  const recent = useRecentGame()
  if (!recent || !isGame(recent.game)) return null
  const name = t(GAME_NAME[recent.game])
  return (
    <View style={[row, styles.row]}>
      <Pressable
        testID="resumeGame"
        role="button"
        accessibilityLabel={t`Continue with ${name}`}
        onPress={() => {
          haptics('Medium')
          resume(recent)
        }}
        style={({pressed}) => [a.flex_1, row, styles.press, pressed && {opacity: 0.7}]}
      >
        <GameArt game={recent.game} size={56} />
        <View style={a.flex_1}>
          <Text numberOfLines={1} style={styles.title}>{t`Continue with ${name}`}</Text>
          <Text numberOfLines={1} style={[styles.detail, a.tabular]}>
            {recent.label
              ? inReadingOrder(recent.label)
              : recent.params
                ? t`The match goes on`
                : t`Your match is just as you left it`}
          </Text>
        </View>
      </Pressable>
      <AwayButton testID="dismissResume" label={t`Remove this match`} onPress={dismissRecentGame} />
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    backgroundColor: G.card,
  },
  press: {alignItems: 'center', gap: 14},
  title: {color: G.text, fontSize: GT.body + 1, fontWeight: '700'},
  detail: {color: G.textQuiet, fontSize: GT.small},
})

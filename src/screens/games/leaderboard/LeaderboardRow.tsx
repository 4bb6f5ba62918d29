import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import {Trophy_Stroke2_Corner0_Rounded as Trophy} from '@/components/icons/Trophy'
import {useReading} from '@/components/kit/reading'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {G, GR, GT} from '@/lib/games/look/hub'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The way to the leaderboard. */
export function LeaderboardRow() {
  const {t} = useLingui()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  return (
    <Pressable
      testID="openLeaderboard"
      role="button"
      accessibilityLabel={t`Leaderboard`}
      onPress={() => navigation.push('GamesLeaderboard')}
      style={({pressed}) => [row, styles.row, pressed && {backgroundColor: G.cardPressed}]}
    >
      <Trophy size="lg" fill={G.gold} />
      <Text numberOfLines={1} style={[a.flex_1, styles.word]}>{t`Leaderboard`}</Text>
      <RowChevron />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    alignItems: 'center',
    gap: 12,
    marginTop: 14,
    paddingHorizontal: 16,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    backgroundColor: G.card,
  },
  word: {color: G.text, fontSize: GT.body + 1, fontWeight: '600'},
})

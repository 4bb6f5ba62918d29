/*
 * Shows the leaderboard in the dark theme and hands it a way back that also works with no history
 * to return to: it then goes to Games.
 */
import {useNavigation} from '@react-navigation/native'
import {ThemeProvider} from '@/components/theme'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {Leaderboard} from './Leaderboard'

export function LeaderboardScreen() {
  const navigation = useNavigation<ScreenNavigation>()
  const back = () => (navigation.canGoBack() ? navigation.goBack() : navigation.navigate('Games'))
  return (
    <ThemeProvider theme="dark">
      <Leaderboard onBack={back} />
    </ThemeProvider>
  )
}

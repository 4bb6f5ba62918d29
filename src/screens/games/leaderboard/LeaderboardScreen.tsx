import {useNavigation} from '@react-navigation/native'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {NightScreen} from '../NightScreen'
import {Leaderboard} from './Leaderboard'

export function LeaderboardScreen() {
  const navigation = useNavigation<ScreenNavigation>()
  const back = () => (navigation.canGoBack() ? navigation.goBack() : navigation.navigate('Games'))
  return (
    <NightScreen>
      <Leaderboard onBack={back} />
    </NightScreen>
  )
}

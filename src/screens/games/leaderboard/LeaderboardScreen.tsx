import {useNavigation} from '@react-navigation/native'
import {catchSecondTap} from '@/state/shell/layers'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {NightScreen} from '../NightScreen'
import {Leaderboard} from './Leaderboard'

export function LeaderboardScreen() {
  const navigation = useNavigation<ScreenNavigation>()
  const back = () => {
    // The lobby has its arrow in the same place.
    catchSecondTap()
    if (navigation.canGoBack()) navigation.goBack()
    else navigation.navigate('Games')
  }
  return (
    <NightScreen>
      <Leaderboard onBack={back} />
    </NightScreen>
  )
}

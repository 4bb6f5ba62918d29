import {useLingui} from '@lingui/react/macro'
import {ScrollView, StyleSheet, View} from 'react-native'
import {useFriendsSheet} from '@/components/games/friends/useFriendsSheet'
import {NightGround, PageHead, useHubBottomPad} from '@/components/games/hub/kit'
import {ToMe} from '@/components/games/hub/ToMe'
import {useHubActive} from '@/components/games/hub/tabs'
import {DRELLIN_AVAILABLE} from '@/env/games'
import {GAMES} from '@/lib/games/hub'
import {G, GS} from '@/lib/games/look/hub'
import {gameOfRoom} from '@/lib/games/open-rooms'
import {useOpenRooms} from '@/state/games/queries/open-rooms'
import {useSession} from '@/state/session'
import {DrellinCard, GameCard} from './cards'

/** All games, one tall card each. */
export function GamesShelfView() {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const friends = useFriendsSheet()
  const {rooms} = useOpenRooms(useHubActive())
  const paddingBottom = useHubBottomPad()
  return (
    <View style={styles.page}>
      <NightGround />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{paddingBottom}}>
        <PageHead title={t`Games`} sub={t`What do you feel like?`} end={<ToMe />} />
        <View style={styles.cards}>
          {GAMES.map((game, index) => (
            <GameCard
              key={game}
              game={game}
              index={index}
              open={rooms.filter(room => gameOfRoom(room) === game).length}
              onFriends={hasSession ? friends.open : undefined}
            />
          ))}
          {DRELLIN_AVAILABLE && <DrellinCard />}
        </View>
      </ScrollView>
      {friends.sheet}
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: G.night},
  cards: {gap: 14, paddingHorizontal: GS.side},
})

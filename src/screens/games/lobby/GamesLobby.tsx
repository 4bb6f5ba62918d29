import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {useSteadyOrder} from '@/base/steady-order'
import {useFriendsSheet} from '@/components/games/friends/useFriendsSheet'
import {HubButton, NightGround, Section, useHubBottomPad} from '@/components/games/hub/kit'
import {useHubActive} from '@/components/games/hub/tabs'
import {AtRest} from '@/components/layer/Layer'
import {Text} from '@/components/Text/Text'
import {DRELLIN_AVAILABLE} from '@/env/games'
import {GAMES, type GameId} from '@/lib/games/hub'
import type {WaitingInvite} from '@/lib/games/invites'
import {G, GAME_ACCENT, GS, GT} from '@/lib/games/look/hub'
import type {OpenRoomEntry} from '@/lib/games/open-rooms'
import {useInvitesInPlace} from '@/state/games/invites'
import {useLobbyRooms} from '@/state/games/queries/open-rooms'
import {useRecentGame} from '@/state/games/recent'
import {useSession} from '@/state/session'
import {catchSecondTap} from '@/state/shell/layers'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {BackHead} from '../BackHead'
import {Guest} from '../Guest'
import {LeaderboardRow} from '../leaderboard/LeaderboardRow'
import {CardsLoading} from '../rooms/CardsLoading'
import {InviteRow} from '../rooms/InviteRow'
import {ResumeRow} from '../rooms/ResumeRow'
import {RoomCard} from '../rooms/RoomCard'
import {RoomsFailed} from '../rooms/RoomsFailed'
import {useOpenRoom} from '../rooms/useOpenRoom'
import {DrellinCard, GameCard} from '../shelf/cards'
import {GamerProfileChip, SigTableRoom, TableRoom} from './rows'

const INVITES_AT_FIRST = 2

/** What can be played now, and with whom. */
export function GamesLobby() {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const navigation = useNavigationDeduped()
  const friends = useFriendsSheet()
  const paddingBottom = useHubBottomPad()
  const {sigRooms, mariassLives, sigTables, openTables, ...rest} = useLobbyRooms(useHubActive())
  const countOf: Record<GameId, number> = {
    sig: sigRooms.length + sigTables.length,
    mariass: mariassLives.length + openTables.length,
    ronda: 0,
  }
  const going = {sigRooms, mariassLives, sigTables, openTables}
  return (
    <View testID="gamesLobby" style={styles.page}>
      <NightGround />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{paddingBottom}}>
        <BackHead
          title={t`Games`}
          end={hasSession && <GamerProfileChip onPress={() => navigation.push('GamerProfile')} />}
        />
        <View style={styles.side}>
          {hasSession ? <Now {...going} {...rest} /> : <Guest />}
          <View style={styles.games}>
            {GAMES.map((game, index) => (
              <GameCard
                key={game}
                game={game}
                index={index}
                open={countOf[game]}
                onFriends={hasSession ? friends.open : undefined}
              />
            ))}
            {DRELLIN_AVAILABLE && <DrellinCard />}
          </View>
          {hasSession && <LeaderboardRow />}
        </View>
      </ScrollView>
      {friends.sheet}
    </View>
  )
}

type Rooms = ReturnType<typeof useLobbyRooms>

/** The match that was left, who waits for one, and what goes on. */
function Now({
  sigRooms,
  mariassLives,
  sigTables,
  openTables,
  isLoading,
  isWhole,
  hasFailed,
  retry,
}: Omit<Rooms, 'tables'>) {
  const {t} = useLingui()
  const open = useOpenRoom()
  const recent = useRecentGame()
  const isSeen = useHubActive()
  const {steady} = useSteadyOrder(isSeen && isWhole)
  const invites = useInvitesInPlace(isSeen)
  const livesOf = (game: 'sig' | 'mariass', lives: Rooms['sigRooms']): OpenRoomEntry[] =>
    lives.map(live => ({key: `l:${live.id}`, kind: 'live', live, game}))
  const entries = steady('rooms', [
    ...sigTables,
    ...livesOf('sig', sigRooms),
    ...openTables,
    ...livesOf('mariass', mariassLives),
  ])
  return (
    <AtRest
      of={[recent?.at, ...invites.map(({id}) => id), ...entries.map(({key}) => key), hasFailed]}
    >
      {recent && <ResumeRow />}
      <Invites invites={invites} />
      {hasFailed ? (
        <RoomsFailed onRetry={retry} />
      ) : isLoading ? (
        <>
          <Section title={t`Open now`} />
          <CardsLoading />
        </>
      ) : entries.length ? (
        <>
          <Section title={t`Open now`} />
          <View style={styles.list}>
            {entries.map((entry, index) => {
              const props = {index, onPress: () => open(entry)}
              if (entry.kind === 'room') {
                const accent = GAME_ACCENT.sig
                return <SigTableRoom key={entry.key} {...props} room={entry.room} accent={accent} />
              }
              if (entry.kind === 'table') {
                const accent = GAME_ACCENT.mariass
                return <TableRoom key={entry.key} {...props} table={entry.table} accent={accent} />
              }
              return <RoomCard key={entry.key} {...props} room={entry} />
            })}
          </View>
        </>
      ) : (
        <Text
          style={[styles.line, styles.none]}
        >{t`Nothing is open right now. Begin something!`}</Text>
      )}
    </AtRest>
  )
}

function Invites({invites}: {invites: readonly WaitingInvite[]}) {
  const {t, i18n} = useLingui()
  const [showsAll, setShowsAll] = useState(false)
  if (!invites.length) return null
  const shown = showsAll ? invites : invites.slice(0, INVITES_AT_FIRST)
  const more = i18n.number(invites.length - shown.length)
  return (
    <>
      <Section title={t`Waiting for you`} />
      <View style={styles.list}>
        {shown.map(invite => (
          <InviteRow key={invite.id} invite={invite} />
        ))}
        {shown.length < invites.length && (
          <HubButton
            small
            tone="ghost"
            label={t({message: `${more} more`, context: 'Hidden ones'})}
            onPress={() => {
              catchSecondTap()
              setShowsAll(true)
            }}
          />
        )}
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: G.night},
  side: {paddingHorizontal: GS.side},
  list: {gap: GS.gap},
  games: {gap: 14, marginTop: GS.section},
  line: {color: G.textSoft, fontSize: GT.body, textAlign: 'center'},
  none: {paddingTop: GS.section},
})

/*
 * Puts together the page of what is on now from several sources: the purse, the recent game, the
 * invites and the open rooms. Each part is drawn only when its source has something, and a quiet
 * block stands in when none has. Invites and rooms are told whether the page is seen. A failure of
 * the rooms and one of the purse share a single retry.
 */
import {useLingui} from '@lingui/react/macro'
import {ScrollView, StyleSheet, View} from 'react-native'
import {useSteadyOrder} from '@/base/steady-order'
import {useFriendsSheet} from '@/components/games/friends/useFriendsSheet'
import {NightGround, PageHead, Section, useHubBottomPad} from '@/components/games/hub/kit'
import {ToMe} from '@/components/games/hub/ToMe'
import {useGamesTabs, useHubActive} from '@/components/games/hub/tabs'
import {AtRest} from '@/components/layer/Layer'
import {isPurseMissing} from '@/lib/games/api/purse'
import {G, GS} from '@/lib/games/look/hub'
import {useInvitesInPlace} from '@/state/games/invites'
import {useOpenRooms} from '@/state/games/queries/open-rooms'
import {usePurse} from '@/state/games/queries/purse'
import {useRecentGame} from '@/state/games/recent'
import {useSession} from '@/state/session'
import {Guest} from '../Guest'
import {CardsLoading} from '../rooms/CardsLoading'
import {InviteRow} from '../rooms/InviteRow'
import {ResumeRow} from '../rooms/ResumeRow'
import {RoomCard} from '../rooms/RoomCard'
import {RoomsFailed} from '../rooms/RoomsFailed'
import {useOpenRoom} from '../rooms/useOpenRoom'
import {DailyGift} from './DailyGift'
import {Fan, Quiet} from './Quiet'

/** What is on now: the day's gift, the match that was left, who waits, and where one can join. */
export function TonightView() {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const friends = useFriendsSheet()
  const open = useOpenRoom()
  const isSeen = useHubActive()
  const invites = useInvitesInPlace(isSeen)
  const recent = useRecentGame()
  // The rooms stay in the rest object and are not drawn from there; the list below takes them only
  // after they have been through the steady order.
  const {loading, isWhole, hasFailed, retry, ...going} = useOpenRooms(isSeen)
  const {steady} = useSteadyOrder(isSeen && isWhole)
  const rooms = steady('rooms', going.rooms)
  // Read here only for its failure and its retry. The gift reads the purse for itself.
  const purse = usePurse()
  const paddingBottom = useHubBottomPad()
  // Loading and failure both count against quiet: an empty list means that nothing goes on only
  // once the rooms have truly been read. Otherwise the page would call for a new game while rooms
  // are still on their way.
  const isQuiet = !loading && !hasFailed && !recent && !invites.length && !rooms.length
  // The values handed to AtRest stand for what is on the page: the time of the recent game, the
  // ids of invites and rooms in their drawn order, and whether loading failed. A new block that
  // can come and go above others belongs in that list too. Somebody without a session gets the fan
  // and the guest's words, and not the quiet block, even when nothing goes on.
  return (
    <View style={styles.page}>
      <NightGround />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{paddingBottom}}>
        <PageHead title={t`Tonight`} end={<ToMe />} />
        <AtRest
          of={[recent?.at, ...invites.map(({id}) => id), ...rooms.map(({key}) => key), hasFailed]}
          style={styles.body}
        >
          {/* One way to try again is enough. */}
          {!(hasFailed && purse.isLoadingError) && <DailyGift />}
          {recent && (
            <View style={styles.resume}>
              <ResumeRow />
            </View>
          )}
          {invites.length > 0 && <Section title={t`Waiting for you`} />}
          <View style={styles.list}>
            {invites.map(invite => (
              <InviteRow key={invite.id} invite={invite} />
            ))}
          </View>
          {(loading || rooms.length > 0) && <Section title={t`Open now`} />}
          {loading && <CardsLoading />}
          {hasFailed && (
            <RoomsFailed
              onRetry={() => {
                retry()
                // The gift's own retry is hidden when both have failed, so this button has to ask
                // for the purse as well. A purse that doesn't exist isn't asked for again.
                if (!isPurseMissing(purse.error)) void purse.refetch()
              }}
            />
          )}
          <View style={styles.list}>
            {rooms.map((room, index) => (
              <RoomCard key={room.key} room={room} index={index} onPress={() => open(room)} />
            ))}
          </View>
          {!hasSession && (
            <View style={styles.guest}>
              <Fan />
              <Guest />
            </View>
          )}
          {hasSession && isQuiet && <QuietNow onInvite={() => friends.open()} />}
        </AtRest>
      </ScrollView>
      {friends.sheet}
    </View>
  )
}

/**
 * Asks for the tabs only while the quiet block is there. Where no tabs are around it, the play
 * button does nothing.
 */
function QuietNow({onInvite}: {onInvite: () => void}) {
  const tabs = useGamesTabs()
  return <Quiet onInvite={onInvite} onPlay={() => tabs?.go('games')} />
}

/**
 * The gap works only between the rows of a list, so an empty list adds no height of its own.
 */
const styles = StyleSheet.create({
  guest: {paddingTop: 36},
  page: {flex: 1, backgroundColor: G.night},
  body: {paddingHorizontal: GS.side},
  resume: {marginTop: GS.gap},
  list: {gap: GS.gap},
})

/*
 * Draws the team of the active store and leads to the form that adds somebody to it. The store's
 * DID picks the team query; until that has data, the page shows placeholder rows or an error with
 * a retry. After that a list draws one card per member, and pulling it runs the same refetch. The
 * rights read here decide what the cards, the header row and the empty state offer.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {AddRow} from '@/components/controls/AddRow'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {inOrder, isOwner} from '@/lib/team/members'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useActiveStudioStore} from '@/state/studio/rooms/stores'
import {useTeamQuery} from '@/state/team/queries/team'
import {useCanAddToTeam, useCanManageTeam} from '@/state/team/useTeamRights'
import {MemberCard} from './MemberCard'
import {TeamEmpty} from './pieces'

/** The team as a list, for its own screen and for the sheet. */
export function TeamRoom() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const ownDid = useSession().currentAccount?.did
  const {storeDid} = useActiveStudioStore()
  const canManage = useCanManageTeam()
  const canAdd = useCanAddToTeam()
  // The studio's header has no room for the plus.
  const isHosted = useIsHosted()
  const bottom = useBottomBarOffset(24)
  const {data, isError, isFetching, refetch} = useTeamQuery(storeDid)
  const pull = usePull(refetch)
  // Asks for data before it asks for an error, so a refetch that fails leaves the list standing.
  // After a failed first load the error gives way to the placeholder rows while a retry is
  // fetching.
  if (!data) {
    return isError && !isFetching ? (
      <LoadError
        variant="page"
        sentence={t`The team could not be loaded.`}
        onRetry={() => void refetch()}
      />
    ) : (
      <View style={a.px_lg}>
        <Loading rows={4} leading="face" subtitle />
      </View>
    )
  }
  // Also true for an empty array, since `every` holds when there is nothing to test. The list then
  // gets no rows, so TeamEmpty shows in place of the owner's own card.
  const isAlone = data.every(isOwner)
  return (
    <List
      data={isAlone ? [] : inOrder(data)}
      keyExtractor={({id}) => id}
      renderItem={({item}) => (
        <View style={[a.px_lg, a.pb_sm]}>
          <MemberCard member={item} ownDid={ownDid} canManage={canManage} />
        </View>
      )}
      ListHeaderComponent={
        isHosted && canAdd && !isAlone ? (
          <AddRow
            testID="teamAdd"
            label={t`Add to the team`}
            onPress={() => navigation.push('AddTeamMember')}
          />
        ) : undefined
      }
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{paddingTop: 8, paddingBottom: bottom}}
      ListEmptyComponent={
        <TeamEmpty
          canAdd={canAdd}
          onInvite={() => navigation.push('AddTeamMember')}
          onQuickStart={() => navigation.push('AddTeamMember', {withoutAccount: true})}
        />
      }
      {...pull}
    />
  )
}

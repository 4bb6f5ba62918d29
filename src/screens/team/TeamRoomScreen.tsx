/*
 * Frames the team list as a screen of its own, with an add button in the header for those who have
 * the right. The flex box gives the list the height left under that header.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Layout from '@/components/Layout'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {useCanAddToTeam} from '@/state/team/useTeamRights'
import {AddButton} from './AddButton'
import {TeamRoom} from './TeamRoom'

/** Who works in the store, and what each of them does. */
export function TeamRoomScreen() {
  const {t} = useLingui()
  const canAdd = useCanAddToTeam()
  return (
    <StudioScreen testID="teamRoom">
      <Layout.ViewHeader title={t`Team`} renderButton={() => canAdd && <AddButton />} />
      <View style={{flex: 1}}>
        <TeamRoom />
      </View>
    </StudioScreen>
  )
}

/*
 * Frames `TeamRoom` with a titled header and a body that fills the rest of the screen.
 * `useCanManageTeam` decides only about the add button: `TeamRoom` is rendered with or without
 * that right.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Layout from '@/components/Layout'
import {StudioScreen} from '@/components/StudioScreen/StudioScreen'
import {AddButton} from './AddButton'
import {useCanManageTeam} from './rights'
import {TeamRoom} from './TeamRoom'

/** Who works in the store, and what each of them does. */
export function TeamRoomScreen() {
  const {t} = useLingui()
  const canManage = useCanManageTeam()
  return (
    <StudioScreen testID="teamRoom">
      <Layout.ViewHeader title={t`Team`} renderButton={() => canManage && <AddButton />} />
      <View style={{flex: 1}}>
        <TeamRoom />
      </View>
    </StudioScreen>
  )
}

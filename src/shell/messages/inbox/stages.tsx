import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {StageHead} from '@/components/island/StageHead'
import {IslandWholeList} from '@/components/island/WholeList'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {atoms as a, useTheme} from '@/components/theme'
import {AccountList} from '@/screens/account/Login/accounts/AccountList'
import {useAccountSwitcher} from '@/screens/account/Login/accounts/useAccountSwitcher'
import {AboutStage} from '@/shell/assistant/context/AboutStage'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {closeSpineInbox} from '@/state/messages/inbox-island/inbox'
import {islandStage} from '@/state/messages/inbox-island/stage'
import {useSession} from '@/state/session'
import {openIslandSignIn} from '@/state/shell/islands/requests'
import {useBackButton} from '@/state/shell/layers'
import {backTo} from '@/state/shell/navigation/ref'
import {RoomsList, useIslandRooms} from './rooms/RoomsList'

const back = () => islandStage.set(null)

/** What lies over the island's pages for a moment. */
export function Stages({footSpace}: {footSpace: number}) {
  const stage = islandStage.useValue()
  if (!stage) return null
  return (
    <Stage>
      {stage === 'rooms' ? (
        <Rooms />
      ) : stage === 'accounts' ? (
        <Accounts />
      ) : (
        <AboutStage footSpace={footSpace} onBack={back} />
      )}
    </Stage>
  )
}

function Stage({children}: {children: ReactNode}) {
  const {ground} = SHEET_INKS[useTheme().name].plain
  useBackButton(back)
  useEffect(() => back, [])
  return <View style={[a.absolute, a.inset_0, {backgroundColor: ground}]}>{children}</View>
}

function Rooms() {
  return (
    <RoomsList
      {...useIslandRooms()}
      onBack={back}
      onOpen={room => {
        closeSpineInbox()
        backTo('HomeTab', 'Home', {room})
      }}
    />
  )
}

function Accounts() {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {requestSwitchToAccount} = useLoggedOutViewControls()
  const {onPressSwitchAccount, pendingDid} = useAccountSwitcher()
  return (
    <View style={a.flex_1}>
      <StageHead title={t`Accounts`} onBack={back} />
      <IslandWholeList contentContainerStyle={styles.list}>
        <AccountList
          pendingDid={pendingDid}
          onSelectAccount={account => {
            const {did, accessJwt} = account
            if (did === currentAccount?.did) return closeSpineInbox()
            if (accessJwt) return void onPressSwitchAccount(account, 'InboxIsland')
            closeSpineInbox()
            openIslandSignIn({did})
          }}
          onSelectOther={() => {
            closeSpineInbox()
            requestSwitchToAccount({requestedAccount: 'sign-in'})
          }}
        />
      </IslandWholeList>
    </View>
  )
}

const styles = StyleSheet.create({list: {paddingHorizontal: 18, paddingBottom: 24}})

import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Island} from '@/components/island/Island'
import {atoms as a} from '@/components/theme'
import {useSession} from '@/state/session'
import {closeIslandSignIn, useIslandSignIn} from '@/state/shell/islands/requests'
import {IslandSignIn} from './IslandSignIn'

/** Signs a saved account in again, without leaving the screen for it. */
export function SignInHost() {
  const {t} = useLingui()
  const {accounts} = useSession()
  return (
    <Island
      of={useIslandSignIn()}
      name="sign-in"
      label={t`Sign in again`}
      testID="signInIsland"
      onClose={closeIslandSignIn}
      rises
    >
      {({did}, close) => {
        const account = accounts.find(account => account.did === did)
        return (
          account && (
            <View style={a.pt_xl}>
              <IslandSignIn account={account} onSignedIn={close} onLeave={close} />
            </View>
          )
        )
      }}
    </Island>
  )
}

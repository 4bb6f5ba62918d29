import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {HubButton} from '@/components/games/hub/kit'
import {Text} from '@/components/Text/Text'
import {G, GS, GT} from '@/lib/games/look/hub'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'

/** For those who are not signed in: what they can do, and how they meet the others. */
export function Guest() {
  const {t} = useLingui()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  return (
    <View style={styles.guest}>
      <Text
        style={styles.line}
      >{t`Play alone right away. Sign in to meet others at a table.`}</Text>
      {/* Whoever is new makes an account there. */}
      <HubButton testID="gamesSignIn" label={t`Sign in`} onPress={() => setShowLoggedOut(true)} />
    </View>
  )
}

const styles = StyleSheet.create({
  guest: {alignItems: 'center', gap: 12, padding: GS.section},
  line: {color: G.textSoft, fontSize: GT.body, textAlign: 'center'},
})

import {useEffect} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {useSession} from '@/state/session'
import {reset} from '@/state/shell/navigation/ref'

/** An empty screen that whoever is signed in leaves for the first tab. */
export function WelcomeScreen() {
  const {hasSession} = useSession()
  useEffect(() => {
    if (hasSession) void reset()
  }, [hasSession])
  return <View style={a.flex_1} />
}

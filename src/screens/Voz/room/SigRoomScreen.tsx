import {useNavigation, useRoute} from '@react-navigation/native'
import {useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {ThemeProvider} from '@/components/theme'
import {S} from '@/lib/sig/look/look'
import {useSession} from '@/state/session'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {useStatusBarHeld} from '@/state/shell/status-bar/hidden'
import {TurnThePhone} from '../TurnThePhone'
import {readRoomParams, roomKey} from './params'
import {SigRoom} from './SigRoom'

/** A match that one player hosts for others. Another way in is another room, and so is another account. */
export function SigRoomScreen() {
  const {params: given} = useRoute()
  const navigation = useNavigation<ScreenNavigation>()
  const params = readRoomParams(given)
  const asked = roomKey(params)
  // A new room gets its code into the address, so that a reload leads back to it. It stays the same room.
  const [running, setRunning] = useState({key: asked, opened: asked})
  const isRunning = asked === running.key || asked === running.opened
  if (!isRunning) setRunning({key: asked, opened: asked})
  const key = isRunning ? running.key : asked
  const me = useSession().currentAccount?.did
  const {width, height} = useWindowDimensions()
  useStatusBarHeld(key)
  return (
    <ThemeProvider theme="dark">
      <View style={styles.page}>
        <SigRoom
          key={`${me}|${key}`}
          params={params}
          onOpened={code => {
            setRunning({key, opened: roomKey({...params, code})})
            navigation.setParams({code} as object)
          }}
        />
        {height > width && (
          <View style={styles.over}>
            <TurnThePhone />
          </View>
        )}
      </View>
    </ThemeProvider>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: S.sandEdgeTop},
  over: {...StyleSheet.absoluteFill, backgroundColor: S.sandEdgeTop},
})

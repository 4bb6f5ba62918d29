import {useRoute} from '@react-navigation/native'
import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {S} from '@/lib/voz/look/look'
import {useStatusBarHeld} from '@/state/shell/status-bar/hidden'
import {NightScreen} from '../games/NightScreen'
import {TurnThePhone} from './TurnThePhone'

/** The page of a table with people elsewhere. It goes on behind the note, however the phone is held. */
export function SidewaysPage({children}: {children: ReactNode}) {
  const {params} = useRoute()
  const {width, height} = useWindowDimensions()
  useStatusBarHeld(params)
  return (
    <NightScreen>
      <View style={styles.page}>
        {children}
        {height > width && (
          <View style={styles.over}>
            <TurnThePhone />
          </View>
        )}
      </View>
    </NightScreen>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: S.sandEdgeTop},
  over: {...StyleSheet.absoluteFill, backgroundColor: S.sandEdgeTop},
})

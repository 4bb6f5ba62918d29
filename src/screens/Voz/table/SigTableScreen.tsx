/*
 * Reads the route's params and shows their table in the dark theme. The account and the table's
 * key together key SigTable, so a change of either mounts it afresh with no component state
 * carried over. On an upright window TurnThePhone lies over the table, which stays mounted beneath
 * it and keeps its state.
 */
import {useRoute} from '@react-navigation/native'
import {useMemo} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {ThemeProvider} from '@/components/theme'
import {S} from '@/lib/sig/look/look'
import {readTableParams, tableKey} from '@/lib/sig/table/params'
import {useSession} from '@/state/session'
import {useStatusBarHeld} from '@/state/shell/status-bar/hidden'
import {TurnThePhone} from '../TurnThePhone'
import {SigTable} from './SigTable'

/** A seat at an online table. Another way in is another table, and so is another account. */
export function SigTableScreen() {
  const {params: given} = useRoute()
  // The same given keeps the same params object across renders.
  const params = useMemo(() => readTableParams(given), [given])
  const me = useSession().currentAccount?.did
  const {width, height} = useWindowDimensions()
  useStatusBarHeld(given)
  return (
    <ThemeProvider theme="dark">
      <View style={styles.page}>
        <SigTable key={`${me}|${tableKey(params)}`} params={params} />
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

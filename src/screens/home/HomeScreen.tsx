import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {Empty} from '@/components/notes/Empty'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {HomeScreenReady} from './HomeScreenReady'

const NIGHT = ['#252C75', '#161948', '#0D0E2D'] as const

/** Where a starter pack's link opens without the main edition's seats: it stands above Home. */
export function StartScreen({navigation, route}: ScreenProps<'Start'>) {
  const {hasSession} = useSession()
  const {name, rkey} = route.params ?? {}
  useEffect(() => {
    if (hasSession && name && rkey) navigation.navigate('StarterPack', {name, rkey})
  }, [hasSession, navigation, name, rkey])
  return <HomeScreen />
}

/** Home: the rooms that the user has pinned, side by side. */
export function HomeScreen({route}: Partial<ScreenProps<'Home'>>) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const {data, isError, refetch} = usePreferencesQuery()
  return (
    <Layout.Screen noInsetTop style={{backgroundColor: NIGHT[2]}}>
      <LinearGradient colors={NIGHT} locations={[0, 0.45, 1]} style={StyleSheet.absoluteFill} />
      {data ? (
        <HomeScreenReady asked={route?.params} />
      ) : (
        <ThemeProvider theme="dark">
          <View style={[a.flex_1, a.align_center, a.justify_center]}>
            {isError ? (
              <>
                <View style={[styles.head, {top}]}>
                  <Layout.Header.Outer noBottomBorder>
                    <Layout.Header.BackButton />
                  </Layout.Header.Outer>
                </View>
                <Empty
                  sentence={t`Home could not be loaded. Check your connection and try again.`}
                  action={{label: t`Try again`, onPress: () => void refetch()}}
                />
              </>
            ) : (
              <Loader size="2xl" />
            )}
          </View>
        </ThemeProvider>
      )}
    </Layout.Screen>
  )
}

const styles = StyleSheet.create({head: {position: 'absolute', left: 0, right: 0}})

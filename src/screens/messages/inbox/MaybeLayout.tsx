import {useIsFocused} from '@react-navigation/native'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import * as Layout from '@/components/Layout'
import {SheetGround} from '@/components/spine/SheetGround'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'
import {GroundProvider} from './tint'

interface Props {
  /** Shown by another surface, which keeps its own controls above it. */
  embedded?: boolean
  /** One page among others: they share a ground. */
  hub?: boolean
  children: ReactNode
}

const GROUND = '#0D0E2D'
const MIDDLE = '#161948'
const CHROME_H = 52

/** The frame of the list of chats. Its blue is the same in every theme. */
export function MaybeLayout({embedded = false, hub = false, children}: Props) {
  const {top} = useSafeAreaInsets()
  if (hub) return <View style={a.flex_1}>{children}</View>
  return (
    <ThemeProvider theme="dark">
      <LightIcons />
      <View style={[a.flex_1, {backgroundColor: GROUND}, embedded && {paddingTop: top + CHROME_H}]}>
        <LinearGradient
          colors={['#252C75', MIDDLE, GROUND]}
          locations={[0, 0.45, 1]}
          style={styles.ground}
        />
        <GroundProvider value={MIDDLE}>
          {embedded ? (
            children
          ) : (
            <Layout.Screen testID="messagesScreen" style={styles.screen}>
              {children}
              <Foot />
            </Layout.Screen>
          )}
        </GroundProvider>
      </View>
    </ThemeProvider>
  )
}

/** Rows fade out under the bar at the foot. */
function Foot() {
  const {bottom} = useSafeAreaInsets()
  return <SheetGround bottomInset={bottom} color={GROUND} />
}

/** The system's icons, as long as the page is in front. */
function LightIcons() {
  const isInFront = useIsFocused()
  useEffect(() => {
    if (isInFront) return pushStatusBarStyle('light')
  }, [isInFront])
  return null
}

const styles = StyleSheet.create({
  ground: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  screen: {flex: 1, minHeight: 0, backgroundColor: 'transparent'},
})

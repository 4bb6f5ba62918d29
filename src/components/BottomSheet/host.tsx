import type {ReactNode} from 'react'
import {StyleSheet} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {createPortalGroup} from '@/components/Portal/Portal'

const group = createPortalGroup()

/** Hands a sheet to the layer that draws it. */
export const SheetPortal = group.Portal

/** The layer of the sheets. Its root draws them where it puts the `BottomSheetOutlet`. */
export function BottomSheetProvider({children}: {children?: ReactNode}) {
  return <group.Provider>{children}</group.Provider>
}

/** Draws the sheets that are opened below the nearest provider. */
export function BottomSheetOutlet() {
  return (
    <GestureHandlerRootView style={styles.layer}>
      <group.Outlet />
    </GestureHandlerRootView>
  )
}

/** Round the content of a native modal: sheets opened in it are drawn in it, above its content. */
export function BottomSheetPortalProvider({children}: {children?: ReactNode}) {
  return (
    <group.Provider>
      {children}
      <BottomSheetOutlet />
    </group.Provider>
  )
}

const styles = StyleSheet.create({
  layer: {position: 'absolute', top: 0, bottom: 0, left: 0, right: 0, pointerEvents: 'box-none'},
})

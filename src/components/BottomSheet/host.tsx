import type {ReactNode} from 'react'
import {StyleSheet} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {BehindLayers} from '@/components/layer/Layer'
import {createPortalGroup} from '@/components/Portal/Portal'

const group = createPortalGroup()

/** Hands a sheet to the layer that draws it. */
export const SheetPortal = group.Portal

/** The layer of the sheets. Its root draws them where it puts the `BottomSheetOutlet`. */
export const BottomSheetProvider = group.Provider

/** Draws the sheets that are opened below the nearest provider, each among the layers beside it. */
export const BottomSheetOutlet = group.Outlet

/** Round the content of a native modal: sheets opened in it are drawn in it, above its content. */
export function BottomSheetPortalProvider({children}: {children?: ReactNode}) {
  return (
    <BottomSheetProvider>
      <BehindLayers>{children}</BehindLayers>
      <GestureHandlerRootView style={styles.sheets}>
        <BottomSheetOutlet />
      </GestureHandlerRootView>
    </BottomSheetProvider>
  )
}

const styles = StyleSheet.create({
  sheets: {position: 'absolute', top: 0, bottom: 0, left: 0, right: 0, pointerEvents: 'box-none'},
})

import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {createStore} from '@/base/store'
import {createPortalGroup} from '@/components/Portal/Portal'

const group = createPortalGroup()

/** Hands a sheet to the layer that draws it. */
export const SheetPortal = group.Portal

/** How many sheets stand over the content of the nearest layer. */
const OpenSheets = createContext(createStore(0))
OpenSheets.displayName = 'OpenSheets'

export function useOpenSheet(isOpen: boolean) {
  const count = useContext(OpenSheets)
  useEffect(() => {
    if (!isOpen) return
    count.set(sheets => sheets + 1)
    return () => count.set(sheets => sheets - 1)
  }, [count, isOpen])
}

/** The layer of the sheets. Its root draws them where it puts the `BottomSheetOutlet`. */
export function BottomSheetProvider({children}: {children?: ReactNode}) {
  const [count] = useState(() => createStore(0))
  return (
    <OpenSheets.Provider value={count}>
      <group.Provider>{children}</group.Provider>
    </OpenSheets.Provider>
  )
}

/** Round what lies under the sheets: a screen reader stays out of it while one is open. */
export function BehindSheets({children}: {children?: ReactNode}) {
  const isCovered = useContext(OpenSheets).useValue(sheets => sheets > 0)
  return (
    <View aria-hidden={isCovered} style={styles.behind}>
      {children}
    </View>
  )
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
    <BottomSheetProvider>
      <BehindSheets>{children}</BehindSheets>
      <BottomSheetOutlet />
    </BottomSheetProvider>
  )
}

const styles = StyleSheet.create({
  behind: {flex: 1},
  layer: {position: 'absolute', top: 0, bottom: 0, left: 0, right: 0, pointerEvents: 'box-none'},
})

import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {createStore, type Store} from '@/base/store'
import {noteTouch} from '@/state/shell/layers'

const Touches = createContext<Store<number>>(createStore(0))
Touches.displayName = 'GestureEventsContext'

/** Tells the tooltips below it, and the layers, of every touch, and takes none. */
export function GestureEventsProvider({
  children,
  style,
}: {
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}) {
  const [touches] = useState(() => createStore(0))
  return (
    <Touches.Provider value={touches}>
      <View
        collapsable={false}
        style={[{flex: 1}, style]}
        onStartShouldSetResponderCapture={() => {
          touches.set(count => count + 1)
          noteTouch()
          return false
        }}
      >
        {children}
      </View>
    </Touches.Provider>
  )
}

export function useOnTouch(listener: () => void) {
  const touches = useContext(Touches)
  useEffect(() => touches.subscribe(listener), [touches, listener])
}

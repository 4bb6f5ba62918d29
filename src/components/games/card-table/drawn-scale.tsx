import {createContext, type ReactNode, useContext} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {MIN_TAP} from '@/components/kit/tokens'
import {cap} from '@/lib/games/look/table'

/** How small a table is drawn as a whole where there is little room for it. */
const DrawnScale = createContext(1)
DrawnScale.displayName = 'DrawnScale'

/** For what is drawn smaller, or larger, than the table around it. */
export function Drawn({scale, children}: {scale: number; children: ReactNode}) {
  const around = useContext(DrawnScale)
  return <DrawnScale.Provider value={around * scale}>{children}</DrawnScale.Provider>
}

interface InFullSizeProps {
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** For what has room enough, and words to read: as large as beside a table that is drawn small. */
export function InFullSize({style, children}: InFullSizeProps) {
  const scale = useContext(DrawnScale)
  return (
    <View style={[{maxWidth: `${100 * scale}%`, transform: [{scale: 1 / scale}]}, style]}>
      <Drawn scale={1 / scale}>{children}</Drawn>
    </View>
  )
}

/** The size of a button and its word: where the table is drawn small, a finger still finds it. */
export function useButtonSize(height: number, fontSize: number) {
  const grown = Math.max(1, MIN_TAP / (height * useContext(DrawnScale)))
  return {
    button: {minHeight: height * grown, borderRadius: cap(height * grown)},
    word: {fontSize: fontSize * grown},
  }
}

import type {ReactNode} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {MessageContextProvider} from '@/state/messages/within-message'

const WIDEST_WINDOW = 600

/** How wide posts and links are inside a message. */
export const useCardWidth = () => Math.min(useWindowDimensions().width, WIDEST_WINDOW) / 1.4

/** Holds a post inside a message. */
export function PostBox({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  const width = useCardWidth()
  return (
    <MessageContextProvider>
      <View style={[a.my_xs, a.max_w_full, a.rounded_lg, atoms.bg, {width, flexBasis: 'auto'}]}>
        {/* A quoted post keeps a distance from words above it, and here are none. */}
        <View style={{marginTop: -tokens.space.sm}}>{children}</View>
      </View>
    </MessageContextProvider>
  )
}

import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {RestGround} from '@/components/grounds/grounds'
import {FIELD_H, restFieldBottom} from '@/components/island/measures'
import {useTheme} from '@/components/theme'
import {IS_NATIVE} from '@/env'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {ChatComposer} from '../composer/ChatComposer'
import {ChatHeadSlot} from '../head/ChatHeadSlot'
import {useChatHeadHeight} from '../head/HeadFrame'
import {type ConversationSurface, ConversationSurfaceProvider} from '../head/surface'

/** How far above the field the messages begin to fade. */
const FADE = 14

/** Puts the head and the field of a conversation on the grounds under which its messages fade out. */
export function ChatChrome({placeholder, children}: {placeholder?: string; children: ReactNode}) {
  const headSpace = useChatHeadHeight()
  const {bottom} = useSafeAreaInsets()
  const {bg} = useTheme().atoms
  if (!IS_NATIVE) return children
  const surface: ConversationSurface = {
    headSpace,
    renderHead: props => <ChatHeadSlot {...props} />,
    renderComposer: api => (
      <View>
        <View style={[styles.ground, {bottom: FADE - restFieldBottom(bottom)}]}>
          <RestGround height={FIELD_H + restFieldBottom(bottom)} overVideo={false} side={0} />
        </View>
        {/* Nothing is read between the field and the window's edge. */}
        <View
          style={[styles.ground, bg, {bottom: -(bottom + 8), height: bottom + 8 + FIELD_H / 2}]}
        />
        <ChatComposer api={api} placeholder={placeholder} />
      </View>
    ),
  }
  return <ConversationSurfaceProvider value={surface}>{children}</ConversationSurfaceProvider>
}

const styles = StyleSheet.create({ground: {position: 'absolute', left: 0, right: 0}})

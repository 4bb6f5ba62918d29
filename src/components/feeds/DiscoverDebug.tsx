/*
 * Lays a tiny line with a post's feed context over the corner of its surroundings, and copies the
 * full text on a press. It draws nothing without a context, or for a reader who meets none of the
 * three conditions. Screen readers skip it.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_INTERNAL} from '@/env'
import {DISCOVER_DEBUG_DIDS} from '@/lib/feeds/debug-readers'
import {copyText} from '@/platform/clipboard'
import {Features, useGate} from '@/state/analytics/features/gates'
import {useSession} from '@/state/session'

/** For the people who make the feeds: what the generator noted about a post. A press copies it. */
export function DiscoverDebug({feedContext}: {feedContext?: string}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {currentAccount} = useSession()
  // Called on its own line because it is a hook: placed behind `||` below, it would be skipped
  // whenever an earlier condition is true.
  const isOpen = useGate(Features.DebugFeedContext)
  const isInsider = IS_INTERNAL || DISCOVER_DEBUG_DIDS[currentAccount?.did ?? ''] || isOpen
  if (!feedContext || !isInsider) return null
  return (
    <Pressable
      accessible={false}
      importantForAccessibility="no-hide-descendants"
      aria-hidden
      hitSlop={HITSLOP_10}
      onPress={event => {
        // Keeps the press from also reaching a pressable that this label lies in.
        event.stopPropagation()
        void copyText(feedContext)
        Toast.show(t`Copied`)
      }}
      style={[a.absolute, {zIndex: 1000, maxWidth: 65, bottom: -4, left: 0}]}
    >
      <Text numberOfLines={1} style={{fontSize: 7, color: palette.contrast_400}}>
        {feedContext}
      </Text>
    </Pressable>
  )
}

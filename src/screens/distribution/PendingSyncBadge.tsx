import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useOutboxCounts} from '@/state/distribution/useOutboxCounts'

/** The badge's place above the phone's own edge. */
const ABOVE_EDGE = 88
/** What one presses on a page has to end above this, so that the badge covers none of it. */
export const BADGE_TOP = ABOVE_EDGE + 36

/** What was done and hasn't reached the backend. Its words are English everywhere. */
export function PendingSyncBadge() {
  const {palette, atoms} = useTheme()
  const {bottom} = useSafeAreaInsets()
  const {pending, dead} = useOutboxCounts()
  if (!pending && !dead) return null
  return (
    <View
      role="status"
      accessibilityLiveRegion="polite"
      style={[
        a.absolute,
        a.rounded_full,
        a.px_md,
        a.py_xs,
        a.pointer_events_none,
        {
          right: 16,
          bottom: bottom + ABOVE_EDGE,
          backgroundColor: dead ? palette.negative_500 : palette.contrast_700,
        },
      ]}
    >
      <Text style={[a.text_sm, a.font_bold, a.tabular, atoms.text_inverted]}>
        {dead ? `${dead} failed to sync` : `Pending sync: ${pending}`}
      </Text>
    </View>
  )
}

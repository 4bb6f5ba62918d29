import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {getDeadLetterCount, getPendingCount, subscribeToOutbox} from '@/state/distribution/outbox'

const counted = () => ({pending: getPendingCount(), dead: getDeadLetterCount()})

/** What was done and hasn't reached the backend. Its words are English everywhere. */
export function PendingSyncBadge() {
  const {palette} = useTheme()
  const {bottom} = useSafeAreaInsets()
  const [{pending, dead}, setCounts] = useState(counted)
  useEffect(() => {
    // Something may have changed since the first drawing.
    setCounts(counted())
    return subscribeToOutbox(({length}) => setCounts({pending: length, dead: getDeadLetterCount()}))
  }, [])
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
          bottom: bottom + 88,
          backgroundColor: dead ? palette.negative_500 : palette.contrast_700,
        },
      ]}
    >
      <Text style={[a.text_sm, a.font_bold, a.tabular, {color: '#fff'}]}>
        {dead ? `${dead} failed to sync` : `Pending sync: ${pending}`}
      </Text>
    </View>
  )
}

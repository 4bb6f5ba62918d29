import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {ReadOnlyProvider} from '@/components/bookings/hours/read-only'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  canEdit: boolean
  isRTL: boolean
  children: ReactNode
}

/** Lets only those change hours who may. Everybody can read them, and hear them read out. */
export function ReadOnlyGuard({canEdit, isRTL, children}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  if (canEdit) return children
  return (
    <View style={a.gap_lg}>
      <Text style={[a.text_sm, readingOf(isRTL).textStart, atoms.text_contrast_medium]}>
        {t`Only the owner of the shop can change these hours.`}
      </Text>
      <View style={[a.gap_3xl, a.pointer_events_none, {opacity: 0.6}]}>
        <ReadOnlyProvider value={true}>{children}</ReadOnlyProvider>
      </View>
    </View>
  )
}

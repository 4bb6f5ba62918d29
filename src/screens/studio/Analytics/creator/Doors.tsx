import {useLingui} from '@lingui/react/macro'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {DoorPill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The ways to what a creator does besides posting. */
export function CreatorDoors() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <DraggableScrollView contentContainerStyle={[a.gap_sm, a.px_lg, a.py_sm]}>
      <DoorPill
        testID="toPlannedPosts"
        label={t`Planned posts`}
        onPress={() => navigation.navigate('ScheduledPosts')}
      />
      <DoorPill
        testID="toContentCalendar"
        label={t`Calendar`}
        onPress={() => navigation.navigate('ContentCalendar')}
      />
      <DoorPill
        testID="toChannels"
        label={t`Channels`}
        onPress={() => navigation.navigate('BroadcastChannels')}
      />
      <DoorPill
        testID="toBadge"
        label={t`Badge`}
        onPress={() => navigation.navigate('VerificationRequest')}
      />
    </DraggableScrollView>
  )
}

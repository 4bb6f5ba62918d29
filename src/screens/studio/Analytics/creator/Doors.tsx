/*
 * A row of pills that scrolls sideways. Four of them go to another screen through the deduped
 * navigation, while the support pill stays here and opens a sheet. The one piece of state is
 * whether that sheet is open: the pill sets it and the sheet's onClose clears it. MonthlySupport
 * gets no props as the sheet's child and finds the account and its tiers by itself.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {MirvakSheet} from '@/components/MirvakSheet'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {DoorPill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {MonthlySupport} from './MonthlySupport'

/** The ways to what a creator does besides posting. */
export function CreatorDoors() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  // MirvakSheet is rendered whether this is true or not and is only told of it through its open
  // prop, so the sheet decides how it comes and goes.
  const [isOpen, setOpen] = useState(false)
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
      <DoorPill testID="toSupport" label={t`Monthly support`} onPress={() => setOpen(true)} />
      <DoorPill
        testID="toBadge"
        label={t`Badge`}
        onPress={() => navigation.navigate('VerificationRequest')}
      />
      <MirvakSheet
        open={isOpen}
        onClose={() => setOpen(false)}
        label={t`Monthly support`}
        testID="supportSheet"
      >
        <MonthlySupport />
      </MirvakSheet>
    </DraggableScrollView>
  )
}

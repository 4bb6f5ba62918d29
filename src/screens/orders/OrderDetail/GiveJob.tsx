import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {PLACED, useOnce} from '@/base/useOnce'
import {
  MirvakSheet,
  SheetChips,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import {useDutyLabel} from '@/components/orders/useDutyLabel'
import * as Toast from '@/components/Toast'
import type {StaffMember} from '@/lib/team/api/staff'
import {DUTIES, type Duty} from '@/lib/team/duty'
import {
  dutiesByResource,
  useAssignOrderDutyMutation,
  useStoreDutiesQuery,
} from '@/state/team/queries/jobs'

interface Props {
  orderId: string
  sellerDid?: string
  helpers: readonly StaffMember[]
  /** The sheet is open while there is one. */
  duty?: Duty | 'any'
  onClose: () => void
}

/** Each opening gives one job: the answer to the last one neither closes this one, nor keeps it waiting. */
export function GiveJob({duty, onClose, ...page}: Props) {
  const {t} = useLingui()
  const [opening, setOpening] = useState({duty, count: Number(!!duty)})
  if (duty !== opening.duty) setOpening({duty, count: opening.count + Number(!!duty)})
  return (
    <MirvakSheet
      open={!!duty}
      onClose={onClose}
      label={t`Give somebody a job`}
      testID="giveJobSheet"
    >
      <GivePage key={opening.count} {...page} duty={duty} onClose={onClose} />
    </MirvakSheet>
  )
}

/** Who is to do it: those first who usually do. */
function GivePage({orderId, sellerDid, helpers, duty, onClose}: Props) {
  const {t} = useLingui()
  const dutyLabel = useDutyLabel()
  const {data: duties} = useStoreDutiesQuery(sellerDid)
  const {mutateAsync} = useAssignOrderDutyMutation()
  const {isBusy, once} = useOnce()
  const [chosen, setChosen] = useState<Duty>(duty && duty !== 'any' ? duty : 'delivery')
  const usual = dutiesByResource(duties)
  const does = ({resourceId}: StaffMember) => !!usual.get(resourceId ?? '')?.includes(chosen)

  const give = ({resourceId, displayName}: StaffMember) =>
    once(async () => {
      try {
        await mutateAsync({orderId, duty: chosen, resourceId: resourceId!})
        Toast.show(t`${displayName} has been asked`, {type: 'success'})
        return PLACED
      } catch (error) {
        Toast.showError(error)
      }
    }, onClose)
  return (
    <SheetScroll fit>
      <SheetHead title={t`Give somebody a job`} />
      <SheetChips
        label={t`What there is to do`}
        options={DUTIES.map(value => ({value, label: dutyLabel(value)}))}
        value={chosen}
        onPick={setChosen}
      />
      <SheetGroup>
        {helpers
          .toSorted((one, other) => Number(does(other)) - Number(does(one)))
          .map(member => (
            <SheetRow
              key={member.id}
              testID={`giveTo-${member.id}`}
              avatar={{name: member.displayName}}
              label={member.displayName}
              note={does(member) ? t`Usually does it` : undefined}
              chevron={false}
              disabled={isBusy}
              onPress={() => give(member)}
            />
          ))}
      </SheetGroup>
    </SheetScroll>
  )
}

import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useDutyLabel} from '@/components/orders/useDutyLabel'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {isSale} from '@/lib/orders/paid'
import {isUnderWay} from '@/lib/orders/sale'
import type {Job} from '@/lib/team/api/jobs'
import type {Duty} from '@/lib/team/duty'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useStaffListQuery} from '@/state/bookings/queries/staff'
import {useSession} from '@/state/session'
import {useHandoffJobsQuery, useOrderJobsQuery} from '@/state/team/queries/jobs'
import {GiveJob} from './GiveJob'
import {MyJobCard} from './MyJobCard'

/** The work on an order: the user's own, where they help out, and everybody's for who runs the shop. */
export function Jobs({order, canManage}: {order: CommerceOrder; canManage: boolean}) {
  const {id, sellerDid} = order
  const helps = sellerDid !== useSession().currentAccount?.did
  const {data: mine} = useOrderJobsQuery(id, sellerDid, false, helps)
  const {data: jobs} = useOrderJobsQuery(id, sellerDid, true, canManage)
  const isOff = order.status === 'cancelled' || order.status === 'refunded'
  return (
    <>
      {mine
        .filter(({status}) => !isOff && (status === 'assigned' || status === 'accepted'))
        .map(job => (
          <MyJobCard key={job.id} job={job} />
        ))}
      {canManage && <StoreJobs order={order} jobs={jobs} />}
    </>
  )
}

interface Props {
  order: CommerceOrder
  jobs: Job[]
}

function StoreJobs({order, jobs}: Props) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const dutyLabel = useDutyLabel()
  const {data: open = []} = useHandoffJobsQuery(order.sellerDid)
  const {data: staff = []} = useStaffListQuery(order.sellerDid)
  const [giving, setGiving] = useState<Duty | 'any'>()
  const waiting = open.filter(({orderId}) => orderId === order.id)
  const helpers = staff.filter(
    ({isActive, acceptedAt, resourceId}) => isActive && acceptedAt && resourceId,
  )
  const canGive = helpers.length > 0 && isUnderWay(order) && isSale(order)
  const shown = jobs.filter(({status}) => status !== 'cancelled')
  if (!shown.length && !waiting.length && !canGive) return null

  const states: {[status: string]: string | undefined} = {
    assigned: t`Waiting for an answer`,
    accepted: t({message: 'Has said yes', context: 'To a job'}),
    done: t({message: 'Done', context: 'A job'}),
    handed_back: t`Handed back`,
  }
  return (
    <View testID="orderJobs">
      <Surface title={t`Who does what`}>
        {waiting.map(({id, duty}) => (
          <Row
            key={id}
            testID={`orderJob-${id}`}
            title={dutyLabel(duty)}
            subtitle={t`Nobody is doing it yet`}
            chevron={canGive}
            onPress={canGive ? () => setGiving(duty ?? 'any') : undefined}
          />
        ))}
        {shown.map(({id, duty, assignedName, status}) => (
          <Row
            key={id}
            testID={`orderJob-${id}`}
            title={dutyLabel(duty)}
            subtitle={inLine(assignedName, states[status])}
          />
        ))}
        {canGive && (
          <Row
            testID="giveJob"
            title={t`Give somebody a job`}
            chevron
            onPress={() => setGiving('any')}
          />
        )}
      </Surface>
      <GiveJob
        orderId={order.id}
        sellerDid={order.sellerDid}
        helpers={helpers}
        duty={giving}
        onClose={() => setGiving(undefined)}
      />
    </View>
  )
}

import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useDutyLabel} from '@/components/orders/useDutyLabel'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {writePrice} from '@/lib/currency/currency'
import {cashPendingJob} from '@/lib/orders/cash'
import {isSale} from '@/lib/orders/paid'
import {isolated} from '@/lib/strings/text'
import type {Job} from '@/lib/team/api/jobs'
import type {Duty} from '@/lib/team/duty'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useStaffListQuery} from '@/state/bookings/queries/staff'
import {useMoves} from '@/state/orders/useMoves'
import {useTellRefusal} from '@/state/orders/useRefusal'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {useHandoffJobsQuery, useOrderJobsQuery} from '@/state/team/queries/jobs'
import {GiveJob} from './GiveJob'
import {MyJobCard} from './MyJobCard'

/** The work on an order: the user's own, where they help out, else everybody's, for who runs the shop. */
export function Jobs({order, canManage}: {order: CommerceOrder; canManage: boolean}) {
  const {data: jobs} = useOrderJobsQuery(order.id, order.sellerDid, canManage)
  if (canManage) return <StoreJobs order={order} jobs={jobs} />
  return jobs
    .filter(({status}) => status === 'assigned' || status === 'accepted')
    .map(job => <MyJobCard key={job.id} job={job} />)
}

interface Props {
  order: CommerceOrder
  jobs: Job[]
}

function StoreJobs({order, jobs}: Props) {
  const {t} = useLingui()
  const dutyLabel = useDutyLabel()
  const {data: open = []} = useHandoffJobsQuery(order.sellerDid)
  const {data: staff = []} = useStaffListQuery(order.sellerDid)
  const [giving, setGiving] = useState<Duty | 'any'>()
  const waiting = open.filter(({orderId}) => orderId === order.id)
  const helpers = staff.filter(
    ({isActive, acceptedAt, resourceId}) => isActive && acceptedAt && resourceId,
  )
  const isOver = ['delivered', 'picked_up', 'completed', 'cancelled', 'refunded'].includes(
    order.status,
  )
  const canGive = helpers.length > 0 && !isOver && isSale(order)
  const cash = cashPendingJob(jobs, order)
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
            subtitle={[assignedName, states[status]].filter(Boolean).join(' · ')}
            trailing={id === cash?.id && <CashReceived order={order} name={assignedName} />}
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

/** Whoever brought the order says that they have the money; the owner says that it has arrived. */
function CashReceived({order, name: given}: {order: CommerceOrder; name?: string}) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const tellRefusal = useTellRefusal()
  const {isBusy, move, once} = useMoves(order)
  const orderNumber = order.orderNumber ?? order.id
  const total = writePrice(order.total, order.currency)
  const name = given && isolated(given)
  const confirm = async () => {
    const isSure = await askFirst({
      title: t`Have you got the money?`,
      message: name
        ? t`${name} collected ${total} for order #${orderNumber}.`
        : t`${total} was collected for order #${orderNumber}.`,
      no: t`Not yet`,
      yes: t`Yes, I have it`,
    })
    if (!isSure) return
    playHaptic('Medium')
    try {
      await move({status: 'delivered'})
      Toast.show(t`The order is delivered`, {type: 'success'})
    } catch (error) {
      tellRefusal(error, t`The order could not be moved on.`)
    }
  }
  return (
    <Button
      testID="cashReceived"
      label={t`Cash received`}
      size="small"
      color="success"
      disabled={isBusy}
      onPress={() => once(confirm)}
    >
      <ButtonText>{t`Cash received`}</ButtonText>
    </Button>
  )
}

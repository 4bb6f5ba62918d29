/*
 * Lists the open disputes, each row leading to its dispute. The result of useOpenDisputes is
 * spread into DutyList, which handles loading, failure and emptiness, so the code here only turns
 * one dispute into a name, a reason and a status badge.
 */
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {StatusBadge} from '@/components/studio/cockpit/cards'
import {ACCENT, accentBadge} from '@/components/studio/cockpit/tokens'
import {useTheme} from '@/components/theme'
import {complainantOf} from '@/lib/orders/api/disputes'
import {upperFirst} from '@/lib/strings/text'
import {useReasonLabels, useStatusLabels} from '@/screens/orders/Dispute/labels'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useOpenDisputes} from '@/state/studio/duties/disputes'
import {DutyList} from './DutyList'
import {DutyRow} from './DutyRow'
import {BuyerAvatar} from './pictures'

/** What buyers are not content with. */
export function DisputesCard() {
  const {listed} = useReading()
  const {t} = useLingui()
  const theme = useTheme()
  const navigation = useNavigationDeduped()
  // Typed as maps that may lack an entry, because a dispute can carry a reason or status without a
  // label.
  const reasons: {[reason: string]: string | undefined} = useReasonLabels()
  const statuses: {[status: string]: string | undefined} = useStatusLabels()
  return (
    <DutyList
      {...useOpenDisputes()}
      empty={t`No open disputes`}
      failed={t`The disputes could not be loaded.`}
      keyOf={({id}) => id}
    >
      {({id, orderId, status, reason = '', description, ...buyer}) => {
        const name = complainantOf(buyer) || t`Customer`
        // The first text that is not empty wins: the label, the raw reason, the buyer's
        // description, then a general sentence.
        const why = reasons[reason] || reason || description || t`Dispute opened`
        // A status without a label is shown by its own word, so "paused" would read "Paused". Only
        // "escalated" is red; the others are amber.
        const state = statuses[status] ?? upperFirst(status)
        const {text, bg} = accentBadge(status === 'escalated' ? ACCENT.red : ACCENT.amber, theme)
        // The row is disabled without an orderId, which the Dispute screen is given along with the
        // dispute's id.
        return (
          <DutyRow
            testID={`dispute-${id}`}
            picture={<BuyerAvatar avatar={buyer.buyerAvatar} name={name} />}
            title={name}
            detail={why}
            end={<StatusBadge label={state} color={text} bg={bg} />}
            label={listed([name, why, state])}
            hint={t`Opens the dispute`}
            disabled={!orderId}
            onPress={() => navigation.navigate('Dispute', {orderId, disputeId: id})}
          />
        )
      }}
    </DutyList>
  )
}

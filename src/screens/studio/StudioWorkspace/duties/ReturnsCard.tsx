/*
 * Lists the returns that are still pending, one row for each, and leads from any of them to the
 * returns page. The state of the query is spread straight into the list, next to the texts for an
 * empty result and a failed load. Each row works out a name and a reason that are never undefined,
 * then uses the same words for the eye and for the screen reader.
 */
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {useReturnReasonLabels} from '@/components/orders/useReturnLabels'
import {StatusBadge} from '@/components/studio/cockpit/cards'
import {ACCENT, accentBadge} from '@/components/studio/cockpit/tokens'
import {useTheme} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {usePendingReturns} from '@/state/studio/duties/returns'
import {DutyList} from './DutyList'
import {DutyRow} from './DutyRow'
import {BuyerAvatar} from './pictures'

/** What buyers want to give back. */
export function ReturnsCard() {
  const {listed} = useReading()
  const {t} = useLingui()
  const badge = accentBadge(ACCENT.red, useTheme())
  const navigation = useNavigationDeduped()
  const reasons = useReturnReasonLabels()
  const word = t({message: 'Return', context: 'Something that is given back'})
  return (
    <DutyList
      {...usePendingReturns()}
      empty={t`No pending returns`}
      failed={t`The returns could not be loaded.`}
      keyOf={({id}) => id}
    >
      {({id, buyerName, buyerAvatar, reason, reasonCategory, orderNumber = ''}) => {
        // An empty name counts as a missing one, and the picture is chosen by this same word.
        const name = buyerName || t`Customer`
        const category = reasonCategory && reasons[reasonCategory]
        // The buyer's own words win, then the label of the category, then the order number: with
        // neither of the first two, order 1042 reads "Order #1042".
        const why = reason || category || t`Order #${orderNumber}`
        return (
          <DutyRow
            testID={`pendingReturn-${id}`}
            picture={<BuyerAvatar avatar={buyerAvatar} name={name} />}
            title={name}
            detail={why}
            end={<StatusBadge label={word} color={badge.text} bg={badge.bg} />}
            label={listed([name, why, word])}
            hint={t`Opens the returns`}
            onPress={() => navigation.navigate('ReturnsManagement')}
          />
        )
      }}
    </DutyList>
  )
}

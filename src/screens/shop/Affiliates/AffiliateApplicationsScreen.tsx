/*
 * Shows who has applied to recommend the seller's products, with applications awaiting a decision
 * ahead of those already decided. The query result is split by status, joined again in that order
 * and passed to the short list, which draws one ApplicationCard for each entry.
 */
import {useLingui} from '@lingui/react/macro'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {Empty} from '@/components/notes/Empty'
import {ShortList} from '@/components/shop/seller-list/ShortList'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {useAffiliateApplicationsQuery} from '@/state/shop/queries/affiliates'
import {ApplicationCard} from './ApplicationCard'

/** Who wants to recommend the seller's products. */
export function AffiliateApplicationsScreen() {
  const {t} = useLingui()
  const query = useAffiliateApplicationsQuery()
  // Filtering keeps the query's order within each half: approved, pending, rejected becomes
  // pending, approved, rejected. Before any data arrives both halves are undefined, and so is the
  // joined list; an empty answer still gives an empty array.
  const [waiting, decided] = [true, false].map(isWaiting =>
    query.data?.filter(({status}) => (status === 'pending') === isWaiting),
  )
  return (
    <StudioScreen testID="affiliateApplications">
      <StudioHead title={t`Partners`} />
      <ShortList
        query={{...query, data: waiting && decided && [...waiting, ...decided]}}
        failure={t`The applications could not be loaded.`}
        empty={
          <Empty
            icon={People}
            sentence={t`People who want to recommend your products for a commission will appear here.`}
            page
          />
        }
      >
        {application => <ApplicationCard application={application} />}
      </ShortList>
    </StudioScreen>
  )
}

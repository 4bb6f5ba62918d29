/*
 * Lists the people who recommend the shop, with their sales, clicks, links and diamonds over a
 * number of days. The query is read before Report gets it, so that the whole card can be left out
 * when there is nobody to show. The same days go into the query and the heading.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {personName} from '@/components/studio-kit/names'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {displayHandle} from '@/lib/strings/handles'
import {useSellerAffiliatesQuery} from '@/state/shop/queries/affiliates'
import {Report} from '../Report'

/**
 * The cut is made after loading and in the order the query gives: of 9 people the first 6 are
 * drawn.
 */
const SHOWN = 6

/** Who recommends the shop's things, and what came of it. */
export function Affiliates({days}: {days: number}) {
  const {t, i18n} = useLingui()
  const query = useSellerAffiliatesQuery(days)
  // Most shops have none, and need no place kept for them.
  if (!query.data?.affiliates?.length && !query.isError) return null
  const title = t`Who recommends you`
  // Only a filled list or an error gets here. A first load has already returned null above, which
  // is why loading is null as well.
  return (
    <Report
      query={query}
      title={title}
      loading={null}
      failed={t`Who recommends you could not be loaded.`}
    >
      {({affiliates, settlement}) => (
        <Surface
          title={[title, t`${plural(days, {one: '# day', other: '# days'})}`].join(' · ')}
          footnote={settlement?.note || undefined}
        >
          {affiliates.slice(0, SHOWN).map(one => {
            const {did, handle, sales, clicks, activeLinks, diamondsEarned} = one
            const facts = [
              t`${plural(sales, {one: '# sale', other: '# sales'})}`,
              t`${plural(clicks, {one: '# click', other: '# clicks'})}`,
              t`${plural(activeLinks, {one: '# link', other: '# links'})}`,
            ]
            // The did is the key because the handle can be missing. The title then comes from
            // personName, called with nothing known about the person.
            return (
              <Row
                key={did}
                title={handle ? displayHandle(handle) : personName(i18n, {})}
                subtitle={facts.join(' · ')}
                subtitleLines={2}
                value={`💎 ${i18n.number(diamondsEarned)}`}
              />
            )
          })}
        </Surface>
      )}
    </Report>
  )
}

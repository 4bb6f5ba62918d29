import {useLingui} from '@lingui/react/macro'
import {useSteadyOrder} from '@/base/steady-order'
import {InterestTabs} from '@/components/people/follow-dialog/InterestTabs'
import {BlockDrawerGesture} from '@/components/sideways/BlockDrawerGesture'
import {boostInterests} from '@/lib/people/suggested'
import {useAnalytics} from '@/state/analytics/analytics'
import {popularInterests, useInterestsDisplayNames} from '@/state/interests'
import {usePreferencesQuery} from '@/state/queries/preferences/query'

const ALL = 'all'

interface Props {
  selectedInterest: string | null
  onSelectInterest: (interest: string | null) => void
  /** Without the tab for all interests. */
  hideDefaultTab?: boolean
  defaultTabLabel?: string
}

/** The interests by which people are suggested. */
export function SuggestedAccountsTabBar({
  selectedInterest,
  onSelectInterest,
  hideDefaultTab = false,
  defaultTabLabel,
}: Props) {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const names = useInterestsDisplayNames()
  const own = usePreferencesQuery().data?.interests.tags
  const {steady} = useSteadyOrder()
  // One's own come first, unless the others stand there already.
  const interests = steady(
    'interests',
    Object.keys(names)
      .sort(boostInterests(popularInterests))
      .sort(boostInterests(own))
      .map(key => ({key})),
  ).map(({key}) => key)
  return (
    <BlockDrawerGesture>
      <InterestTabs
        interests={hideDefaultTab ? interests : [ALL, ...interests]}
        selectedInterest={selectedInterest ?? (hideDefaultTab ? interests[0] : ALL)}
        interestsDisplayNames={{
          ...names,
          [ALL]: defaultTabLabel || t({message: 'All', context: 'Accounts'}),
        }}
        onSelectTab={tab => {
          metric('explore:suggestedAccounts:tabPressed', {tab})
          onSelectInterest(tab === ALL ? null : tab)
        }}
      />
    </BlockDrawerGesture>
  )
}

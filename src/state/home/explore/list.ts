import {useLingui} from '@lingui/react/macro'
import {upperFirst} from '@/lib/strings/text'
import {interests as known, popularInterests, useInterestsDisplayNames} from '@/state/interests'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {BUSINESS, DO, EAT, type ExploreTab, FOLLOWING, STAYS, SUGGESTED} from './tabs'

const MOST_TOPICS = 5

/** The tabs of the explore page: people first, then things to do, the reader's interests, the business. */
function exploreTabsFor(interests: readonly string[] = []): ExploreTab[] {
  const own = interests.filter(interest => known.includes(interest))
  const topics = (own.length ? own : popularInterests).slice(0, MOST_TOPICS)
  return [SUGGESTED, FOLLOWING, EAT, STAYS, DO, ...topics, BUSINESS]
}

export const useExploreTabs = () => exploreTabsFor(usePreferencesQuery().data?.interests?.tags)

export function useExploreTabNames(): (tab: ExploreTab) => string {
  const {t} = useLingui()
  const topics = useInterestsDisplayNames()
  const names: Record<ExploreTab, string> = {
    [SUGGESTED]: t({message: 'All', context: 'All posts'}),
    [FOLLOWING]: t`People I follow`,
    [EAT]: t`Eat`,
    [STAYS]: t`Stays`,
    [DO]: t`Do`,
    [BUSINESS]: t`Business`,
  }
  return tab => names[tab] ?? topics[tab] ?? upperFirst(tab)
}

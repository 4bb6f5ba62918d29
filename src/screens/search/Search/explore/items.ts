import type {ProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import type {IconComponent} from '@/components/icons/template'
import {UserCircle_Stroke2_Corner0_Rounded as PersonIcon} from '@/components/icons/UserCircle'
import {cleanError} from '@/lib/errors/texts'
import type {SuggestedUsers} from '@/state/search/useSuggestedUsers'

/** What stands in the list of people to follow, from top to bottom. */
export type PeopleItem =
  | {
      type: 'tabbedHeader'
      key: string
      title: string
      icon: IconComponent
      searchButton: {label: string; metricsTag: string; tab: string}
      hideDefaultTab: boolean
    }
  | {type: 'profilePlaceholder' | 'profileEmpty'; key: string}
  | {type: 'error'; key: string; message: string; error: string}
  | {type: 'profile'; key: string; profile: ProfileView; position: number; recId?: string}

/** Before an interest is chosen, people are one thing among others on the page. */
const MOST_AT_FIRST = 5

interface Options {
  words: {title: string; search: string; failed: string}
  suggested: Pick<SuggestedUsers, 'data' | 'isLoading' | 'isRefetching' | 'error'>
  moderationOpts: ModerationOpts | undefined
  interest: string | null
  hasDefaultTab: boolean
}

export function peopleItems(options: Options): PeopleItem[] {
  const {words, hasDefaultTab} = options
  return [
    {
      type: 'tabbedHeader',
      key: 'suggested-accounts-header',
      title: words.title,
      icon: PersonIcon,
      searchButton: {label: words.search, metricsTag: 'suggestedAccounts', tab: 'user'},
      hideDefaultTab: !hasDefaultTab,
    },
    ...belowHeader(options),
  ]
}

const WAITING: PeopleItem[] = [{type: 'profilePlaceholder', key: 'profilePlaceholder'}]
const NOBODY: PeopleItem[] = [{type: 'profileEmpty', key: 'profileEmpty'}]

function belowHeader({
  words,
  suggested: {data, isLoading, isRefetching, error},
  moderationOpts,
  interest,
  hasDefaultTab,
}: Options): PeopleItem[] {
  if (isLoading || isRefetching) return WAITING
  if (error) {
    const text = cleanError(error)
    return [{type: 'error', key: 'suggestedUsersError', message: words.failed, error: text}]
  }
  if (!data) return WAITING
  if (!moderationOpts) return NOBODY
  const people = new Map<string, ProfileView>()
  for (const profile of data.actors) {
    if (people.has(profile.did) || profile.viewer?.following) continue
    if (moderateProfile(profile, moderationOpts).ui('profileList').filter) continue
    people.set(profile.did, profile)
  }
  const isWhole = interest !== null || !hasDefaultTab
  const items = [...people.values()].map(
    (profile, position): PeopleItem => ({
      type: 'profile',
      key: profile.did,
      profile,
      position,
      recId: data.recId,
    }),
  )
  return items.length ? items.slice(0, isWhole ? undefined : MOST_AT_FIRST) : NOBODY
}

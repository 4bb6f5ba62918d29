import type {ActionVerb, SentenceAction} from '@/lib/actions/action'

export const SUGGESTED = 'suggested'
export const FOLLOWING = 'following'
export const EAT = 'eat'
export const STAYS = 'stays'
export const DO = 'do'
export const BUSINESS = 'business'

/** A fixed tab, or an interest's id. */
export type ExploreTab = string

export const CATEGORY_TABS: readonly ExploreTab[] = [EAT, STAYS, DO]
/** Tabs about people: the story tray stays in its place over them. */
export const STORY_TABS: readonly ExploreTab[] = [SUGGESTED, FOLLOWING]

const FIXED = [SUGGESTED, FOLLOWING, BUSINESS, ...CATEGORY_TABS]

export const isTopicTab = (tab: ExploreTab) => !FIXED.includes(tab)

/** The verb of the sentence that a tab keeps, if it keeps one. */
export function tabActionKey(tab: ExploreTab): ActionVerb | undefined {
  if (isTopicTab(tab)) return 'topic'
  return ({[STAYS]: 'stay', [EAT]: 'eat', [DO]: 'do'} as const)[tab]
}

/** Whether it is this tab's own sentence. One verb serves all interests: there the topic tells. */
export function ownsTab(action: SentenceAction, tab: ExploreTab): boolean {
  if (!action.inTab || action.key !== tabActionKey(tab)) return false
  return action.key !== 'topic' || action.slots.what?.value === tab
}

import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {need, number, row, text} from '@/atproto/lexicon/read'
import {setActiveProgressGuide} from '@/atproto/preferences/change'
import {logger} from '@/logger'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {
  invalidatePreferences,
  preferencesQueryKey,
  usePreferencesQuery,
} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'
import {GUEST} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

export enum ProgressGuideAction {
  Like = 'like',
  Follow = 'follow',
}

type ProgressGuideName = 'follow-10' | 'like-10-and-follow-7'

export interface ProgressGuide {
  guide: ProgressGuideName
  numLikes: number
  numFollows: number
}

const readProgressGuide = row<ProgressGuide>({
  guide: need(text),
  numLikes: need(number),
  numFollows: need(number),
})

const GOALS: Record<ProgressGuideName, {likes: number; follows: number}> = {
  'follow-10': {likes: 0, follows: 10},
  'like-10-and-follow-7': {likes: 10, follows: 7},
}

/** Which guide is on stands in the account's preferences; how far it is, on this phone. */
const countsPath = (did: string | undefined) => [did ?? GUEST, 'progressGuide']

function readGuide(
  preferences: UsePreferencesQueryResponse | undefined,
  counts: ProgressGuide | undefined,
): ProgressGuide | undefined {
  const guide = preferences?.zudiAppState.activeProgressGuide?.guide
  if (!guide || !Object.hasOwn(GOALS, guide)) return
  const name = guide as ProgressGuideName
  return counts?.guide === name ? counts : {guide: name, numLikes: 0, numFollows: 0}
}

/** The guide of that name while it is on. */
export function useProgressGuide(name: ProgressGuideName): ProgressGuide | undefined {
  const {did} = useAgent()
  const {data} = usePreferencesQuery()
  const [counts] = useStorage(account, countsPath(did), readProgressGuide)
  const guide = readGuide(data, counts)
  return guide?.guide === name ? guide : undefined
}

/** Whether any of them is on. */
export const useIsGuided = () => !!readGuide(usePreferencesQuery().data, undefined)

/** Counts what new users do towards the goal of their guide, which ends when they have reached it. */
export function useProgressGuideControls() {
  const agent = useAgent()
  const queryClient = useQueryClient()

  const switchTo = async (guide: ProgressGuideName | undefined) => {
    const change = setActiveProgressGuide(guide && {guide})
    account.remove(countsPath(agent.did))
    try {
      await agent.updatePreferences(change)
      await invalidatePreferences(queryClient)
    } catch (error) {
      logger.warn('progress guide: it could not be changed', {safeMessage: String(error)})
    }
  }

  return {
    startProgressGuide: (guide: ProgressGuideName) => switchTo(guide),
    captureAction(action: ProgressGuideAction, count = 1) {
      const path = countsPath(agent.did)
      const guide = readGuide(cachedPreferences(queryClient), account.get(path, readProgressGuide))
      if (!guide) return
      const numLikes = guide.numLikes + (action === ProgressGuideAction.Like ? count : 0)
      const numFollows = guide.numFollows + (action === ProgressGuideAction.Follow ? count : 0)
      const goal = GOALS[guide.guide]
      if (numLikes >= goal.likes && numFollows >= goal.follows) void switchTo(undefined)
      else account.set(path, {...guide, numLikes, numFollows})
    },
  }
}

const cachedPreferences = (queryClient: QueryClient) =>
  queryClient.getQueryData<UsePreferencesQueryResponse>(preferencesQueryKey)

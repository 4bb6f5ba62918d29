import {useLingui} from '@lingui/react/macro'
import type {StarterPackView} from '@/atproto/lexicon/graph'
import {useOnce} from '@/base/useOnce'
import {isMuted} from '@/lib/records/relation'
import {useAnalytics} from '@/state/analytics/analytics'
import {currentProfile} from '@/state/cache/profile-shadow'
import {ProgressGuideAction, useProgressGuideControls} from '@/state/feeds/progress-guide'
import {getAllListMembers} from '@/state/lists/queries/list-members/query'
import {toFollow, useFollowAllMutation} from '@/state/people/queries/profile/follow-all'
import {useAgent} from '@/state/session'
import * as Toast from '@/state/shell/toasts'

/** Follows everybody in a pack but those whom one blocks or has muted. */
export function useFollowAll({uri, list}: StarterPackView) {
  const {t} = useLingui()
  const agent = useAgent()
  const {metric, logger} = useAnalytics()
  const {captureAction} = useProgressGuideControls()
  const {mutateAsync: follow} = useFollowAllMutation()
  const {isBusy, once} = useOnce()

  const attempt = async <Result>(what: string, act: () => Promise<Result>) => {
    try {
      return await act()
    } catch (error) {
      Toast.showError(error, t`Not all of the accounts could be followed.`)
      logger.error(what, {safeMessage: error})
    }
  }
  const run = async (list: string) => {
    const members = await attempt('Failed to get list members for starter pack', () =>
      getAllListMembers(agent, list),
    )
    if (!members) return
    const people = members.map(({subject}) => subject)
    const dids = toFollow(
      people.filter(person => person.did !== agent.did && !isMuted(currentProfile(person))),
    )
    const followed = await attempt('Failed to follow all accounts', async () =>
      dids.length ? follow(dids) : dids,
    )
    if (!followed) return
    Toast.show(t`You now follow everybody in this starter pack`)
    captureAction(ProgressGuideAction.Follow, dids.length)
    metric('starterPack:followAll', {
      logContext: 'StarterPackProfilesList',
      starterPack: uri,
      count: dids.length,
    })
  }
  return {isBusy, followAll: () => list && once(() => run(list.uri))}
}

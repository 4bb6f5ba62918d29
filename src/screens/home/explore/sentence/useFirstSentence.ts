import {useEffect, useEffectEvent} from 'react'
import {useProposeTabAction} from '@/state/actions/sentence/begin'
import {hasTabAction, keepTabAction} from '@/state/home/explore/action'
import {type ExploreTab, tabActionKey} from '@/state/home/explore/tabs'

/** A tab that is not in front yet has its sentence already, so that its posts wait for whoever comes. */
export function useFirstSentence(tab: ExploreTab, isStopped: boolean) {
  const verb = tabActionKey(tab)
  const {ready, make} = useProposeTabAction()
  const propose = useEffectEvent(() => {
    if (!verb || hasTabAction(tab)) return
    const seed = verb === 'topic' ? {what: {value: tab, weak: false}} : undefined
    keepTabAction(tab, make(verb, seed))
  })
  useEffect(() => {
    if (ready && !isStopped) propose()
  }, [ready, isStopped, tab])
}

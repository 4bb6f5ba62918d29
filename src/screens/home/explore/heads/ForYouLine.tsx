/*
 * Builds one sentence on the suggested tab from who posted lately and a few of the reader's
 * topics, with each name a link to its tab. The same names and tabs also form a list of actions
 * for the sentence as a whole, so a press on a word and a chosen action both end in the same
 * function.
 */
import {plural} from '@lingui/core/macro'
import {Trans, useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {TappableSentence} from '@/components/actions/sentence/TappableSentence'
import {Word} from '@/components/actions/sentence/Word'
import {useReading} from '@/components/kit/reading'
import {isolated} from '@/lib/strings/text'
import {useExploreTabNames, useExploreTabs} from '@/state/home/explore/list'
import {goToTab, useExploreTab} from '@/state/home/explore/tab'
import {type ExploreTab, FOLLOWING, isTopicTab, SUGGESTED} from '@/state/home/explore/tabs'
import {useFollowsPosted} from '@/state/home/queries/explore/posted'
import {useHaptics} from '@/state/preferences/useHaptics'

/**
 * The people count as one of the three. With them there is room for two topics.
 */
const MOST = 3
/** Food has a tab of its own, and is told where there is nothing else to tell. */
const FOOD = 'food'

/** What is told while somebody reads stays as it is: a longer sentence would push the posts away. */
function useNewsBetweenVisits() {
  const now = useFollowsPosted()
  const isInFront = useExploreTab() === SUGGESTED
  const [told, setTold] = useState(now)
  // Setting state while rendering makes React render again at once. The two are compared by
  // identity, so useFollowsPosted has to return the same object until the news changes, or this
  // would not settle.
  if (!isInFront && told !== now) setTold(now)
  return told
}

/** Who posted lately and what the reader cares for. Each word leads to its tab. */
export function ForYouLine() {
  const {listed} = useReading()
  const {t} = useLingui()
  const nameOf = useExploreTabNames()
  const haptic = useHaptics()
  const {who, count} = useNewsBetweenVisits()
  // The count includes the person who is named, so a count of 3 reads as that person and 2 others.
  const others = count - 1
  const people =
    others > 0
      ? t`${isolated(who)} and ${plural(others, {one: '# other', other: '# others'})}`
      : who
  const all = useExploreTabs().filter(isTopicTab)
  const besides = all.filter(tab => tab !== FOOD)
  // Food is dropped only if another topic is left. From food, art, music and sport, the sentence
  // has art and music beside people, and sport too without them.
  const topics = (besides.length ? besides : all).slice(0, people ? MOST - 1 : MOST)

  const go = (tab: ExploreTab) => () => {
    haptic('Light')
    goToTab(tab)
  }
  const word = (label: string, tab: ExploreTab) => (
    <Word key={tab} label={label} onPress={go(tab)} />
  )
  const names = topics.map(nameOf)
  const [first, second, third] = topics.map((tab, at) => word(names[at]!, tab))
  const about: ReactNode = third ? (
    <Trans comment="Three topics">
      {first}, {second} and {third}
    </Trans>
  ) : second ? (
    <Trans comment="Two topics">
      {first} and {second}
    </Trans>
  ) : (
    first
  )
  const named = people && word(people, FOLLOWING)
  // The order is that of the sentence, and each name is the tab itself, which is why onAction can
  // hand it straight to go.
  const actions = [
    ...(people ? [{name: FOLLOWING, label: people}] : []),
    ...topics.map((tab, at) => ({name: tab, label: names[at]!})),
  ]
  return (
    <TappableSentence
      compact
      label={listed(actions.map(({label}) => label))}
      hint={t`Its words lead to their tabs`}
      actions={actions}
      onAction={name => go(name)()}
    >
      {named ? (
        <Trans comment="Somebody posted, and there are posts about topics">
          New from {named}, and about {about}
        </Trans>
      ) : (
        <Trans comment="There are posts about topics">New about {about}</Trans>
      )}
    </TappableSentence>
  )
}

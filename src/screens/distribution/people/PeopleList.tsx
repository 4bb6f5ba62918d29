/*
 * Shows the given people as a scrolling list and leaves searching and filtering to its caller. A
 * tap on a row opens the person, a tap on its check confirms them, and pulling down syncs the
 * register for the agent who is signed in. Confirming goes through a guard against rows that are
 * shifting under the finger.
 */
import {type ReactElement, useEffect, useRef} from 'react'
import {RefreshControl} from 'react-native'
import {List, type ListRef} from '@/components/List/List'
import {usePull} from '@/components/List/usePull'
import {useTheme} from '@/components/theme'
import type {Person} from '@/lib/distribution/api/types'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {useDistributionMe} from '@/state/distribution/me'
import {useConfirmPerson, useLocalRegisterState} from '@/state/distribution/people'
import {syncLocalPeople, useSyncActivity} from '@/state/distribution/sync'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useDistributionNavigation} from '../routes'
import {PersonRow} from './PersonRow'
import {useIsMoving} from './useIsMoving'

interface Props {
  people: readonly Person[]
  /** What they answer. Another question begins at the top of the list. */
  question?: string
  header?: ReactElement
  /** Stands in the place of people. */
  empty?: ReactElement
}

/** People of the register, each of whom can be opened and confirmed. */
export function PeopleList({people, question = '', header, empty}: Props) {
  const navigation = useDistributionNavigation()
  const {color} = useTheme().atoms.text
  const haptic = useHaptics()
  const {data: me} = useDistributionMe()
  const {mutate: confirm} = useConfirmPerson(me?.agent.id)
  const onOpen = (personId: string) => navigation.navigate('PersonDetail', {personId})
  const pull = usePull(() => syncLocalPeople(me?.agent.id))
  const list = useRef<ListRef<Person>>(null)
  // Depends on the question alone: when a sync or a confirmation changes the people, the reader
  // keeps their place. It jumps without animation, as the old rows are no longer an answer.
  useEffect(() => list.current?.scrollToOffset({offset: 0, animated: false}), [question])
  // A line above the list tells of a failed sync, and goes with the next one.
  const {hasFailed} = useSyncActivity()
  const isPartial = useLocalRegisterState() !== 'whole'
  // The second argument joins what can shift the rows besides the people themselves: the question
  // and the line above the list. For the question 'ali' it goes from 'ali false' to 'ali true'
  // when a sync of a partial register fails.
  const isMoving = useIsMoving(people, `${question} ${hasFailed && isPartial}`)
  // A tap while the rows move could land on a neighbour and confirm the wrong person, so it is
  // dropped, without the haptic that marks a confirmation.
  const onConfirm = (personId: string) => {
    if (isMoving()) return
    haptic('Light')
    confirm({personId, kind: 'confirm'})
  }
  return (
    <List
      ref={list}
      testID="peopleList"
      recycles
      data={people}
      keyExtractor={({id}) => id}
      renderItem={({item}) => <PersonRow person={item} onOpen={onOpen} onConfirm={onConfirm} />}
      ListHeaderComponent={header}
      ListEmptyComponent={empty}
      refreshControl={<RefreshControl {...pull} tintColor={color} colors={[color]} />}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      contentContainerStyle={[useContentWidth(), {paddingBottom: 120}]}
    />
  )
}

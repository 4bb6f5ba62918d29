/*
 * Shows the accounts found for the address book, then the contacts who can be invited, narrowed by
 * a search text that lives only here. The flow state brings matches, contacts and dismissed ids;
 * foundIn reduces them to the accounts to show, itemsOf joins these with the contacts and the
 * query into one flat list, and renderItem turns each row into a section. A dismissal goes to the
 * reducer first and to the server second, and a failed call takes it back through the reducer.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {SendButton} from '@/components/forms/buttons'
import {List} from '@/components/List/List'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {isNetworkError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {logger} from '@/logger'
import {useHeldAnswer} from '@/state/people/queries/graph/find-contacts'
import {useAgent} from '@/state/session'
import {Frame} from '../Frame'
import type {StepProps} from '../state'
import {MatchRow} from './MatchRow'
import {foundIn, type Item, itemsOf, keyOf} from './matches'
import {
  ContactRow,
  FollowAll,
  Header,
  InviteInfo,
  SearchEmptyState,
  SearchInput,
  TotallyEmptyState,
} from './sections'

interface Props extends StepProps<'4: view matches'> {
  onNext: () => void
}

/** Who of the address book is here, and who is not yet. */
export function ViewMatches({state, dispatch, context, onNext}: Props) {
  const {t} = useLingui()
  const agent = useAgent()
  const [query, setQuery] = useState('')
  const isHere = useIsHere()
  useHeldAnswer()
  const found = foundIn(state)

  const textOf = (error: unknown): string => {
    if (isNetworkError(error)) {
      return t`We can’t reach the network. Check your connection and try again.`
    }
    // Network failures have returned by now, so the log gets only the other kinds.
    logger.error('Dismissing match failed', {safeMessage: String(error)})
    const reason = cleanError(error)
    return t`This person could not be removed from the list: ${reason}`
  }
  const dismiss = async (did: string) => {
    // Dispatched before the call, so the row leaves at once: the reducer adds the did to
    // dismissedMatches, and foundIn leaves it out at the next render.
    dispatch({type: 'DISMISS_MATCH', payload: {did}})
    try {
      await agent.call('app.zudi.contact.dismissMatch', {subject: did})
    } catch (error) {
      // The reducer throws when this action comes in another step, so the undo needs isHere(). The
      // toast below does not depend on it.
      if (isHere()) dispatch({type: 'DISMISS_MATCH_FAILED', payload: {did}})
      Toast.showError(error, textOf(error))
    }
  }

  const renderItem = ({item}: {item: Item}) => {
    switch (item.type) {
      // The count is of the rows left by the search, while FollowAll gets the whole found list
      // whatever the query is.
      case 'matches header':
        return (
          <Header
            largeTitle
            titleText={t`${plural(item.count, {one: '# friend is here', other: '# friends are here'})}`}
          >
            <FollowAll profiles={found.map(({profile}) => profile)} />
          </Header>
        )
      case 'match':
        return <MatchRow match={item.match} onDismiss={dismiss} />
      case 'nobody found':
        return (
          <Header
            largeTitle
            titleText={t`You are the first`}
            subtitleText={t`Nobody in your contacts is here yet.`}
          />
        )
      case 'contacts header':
        return <InviteInfo />
      case 'contact':
        return <ContactRow contact={item.contact} />
    }
  }
  // The choice below looks at the lists before the search. A query without hits therefore keeps
  // the search field and shows SearchEmptyState inside the list; TotallyEmptyState needs both
  // lists to be empty.
  return (
    <Frame
      testID="findContactsMatches"
      context={context}
      isList
      controls={<SendButton testID="matchesNext" label={t`Done`} onPress={onNext} />}
    >
      {found.length || state.contacts.length ? (
        <>
          <View style={[a.px_xl, a.pb_xs]}>
            <SearchInput value={query} onChange={setQuery} />
          </View>
          <List
            data={itemsOf(found, state.contacts, query)}
            renderItem={renderItem}
            keyExtractor={keyOf}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={a.pb_xl}
            ListEmptyComponent={<SearchEmptyState query={query} />}
          />
        </>
      ) : (
        <TotallyEmptyState />
      )}
    </Frame>
  )
}

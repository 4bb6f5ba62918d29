/*
 * Looks for people by name and adds them to a story list. The cleaned text drives a query for
 * suggestions, and as long as it is not empty the parent is told to hide its members. The button
 * beside a suggestion passes a did and the keyboard passes the typed handle; both go through add,
 * which resolves the name, checks it and runs the mutation.
 */
import {useLingui} from '@lingui/react/macro'
import {useLayoutEffect, useState} from 'react'
import {Keyboard, View} from 'react-native'
import type {Agent} from '@/atproto/agent'
import {useDrawnFirst} from '@/base/useDrawnFirst'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {kindOf} from '@/lib/errors/kinds'
import {textOf} from '@/lib/errors/texts'
import {useActorAutocompleteQuery} from '@/state/people/queries/actor-autocomplete'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAgent} from '@/state/session'
import {useAddStoryListMembersMutation} from '@/state/stories/queries/lists'
import {PersonLine} from './MemberRow'

const SUGGESTED = 5

interface Props {
  listId: string
  members: readonly string[]
  /** While people are looked for, they stand in the place of the list. */
  onSearch: (isSearching: boolean) => void
}

/** Nothing where nobody has this name; that nobody could be asked is told as it is. */
const findAccount = (agent: Agent, name: string) =>
  agent.didOf(name).catch(failure => {
    // A refusal that is swallowed resolves to undefined, which add reads as no such account. Other
    // failures go on to the catch in add.
    if (kindOf(failure) !== 'refused') throw failure
  })

const nameIn = (text: string) => text.trim().replace(/^@/, '')

/** Finds people for a list. Who knows the handle can type it whole. */
export function MemberField({listId, members, onSearch}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const agent = useAgent()
  const haptic = useHaptics()
  const [text, setText] = useState('')
  // The letter stands in the field before people are looked for.
  const typed = nameIn(useDrawnFirst(text))
  // As a boolean it changes only when a search begins or ends, so the effect below does not call
  // the parent for each letter.
  const isSearching = typed !== ''
  // In one frame: they would stand over the list for a moment.
  useLayoutEffect(() => onSearch(isSearching), [isSearching])
  const found = useActorAutocompleteQuery(typed, true, SUGGESTED)
  // An empty field shows nobody, even if the query still holds data. The user's own account is
  // left out, while people already on the list stay in and are marked below.
  const people = typed ? (found.data ?? []).filter(({did}) => did !== agent.did) : []
  const {mutateAsync} = useAddStoryListMembersMutation(listId)
  const {isBusy, once} = useOnce()

  const add = (name: string) =>
    once(async () => {
      // Submitting an empty field does nothing.
      if (!name) return
      try {
        // A suggestion passes its did through the same lookup, so both ways meet the same checks.
        const did = await findAccount(agent, name)
        if (!did) return Toast.show(t`There is nobody with this name.`, {type: 'error'})
        // The filter on the suggestions does not cover a handle typed whole, so one's own account
        // is stopped here too.
        if (did === agent.did) return Toast.show(t`You see your own stories anyway.`)
        await mutateAsync([did])
        // Cleared only after the mutation has worked, so a name that failed stays for another try.
        // The empty text also ends the search, and the members come back into view.
        setText('')
        Keyboard.dismiss()
        haptic('Light')
        Toast.show(t`Added to the list.`, {type: 'success'})
      } catch (failure) {
        Toast.showError(failure, textOf(failure, t`That did not work. Please try again.`))
      }
    })
  // That nobody was found is said only when the query has succeeded and is at rest, so it does not
  // flash up between letters or hide a failure. It counts people after the filter, so a search
  // that finds only the user says it as well.
  return (
    <View>
      <View style={a.px_lg}>
        <SearchInput
          testID="storyListMember"
          label={t`Add somebody`}
          value={text}
          onChangeText={setText}
          submitBehavior="submit"
          onSubmitEditing={() => add(nameIn(text))}
        />
      </View>
      {people.map(person => (
        <PersonLine key={person.did} did={person.did} profile={person}>
          {members.includes(person.did) ? (
            <Text style={[a.text_sm, atoms.text_contrast_medium]}>{t`On the list`}</Text>
          ) : (
            <Button
              label={t`Add ${person.displayName || person.handle}`}
              size="small"
              color="primary"
              disabled={isBusy}
              onPress={() => add(person.did)}
            >
              <ButtonText>{t`Add`}</ButtonText>
            </Button>
          )}
        </PersonLine>
      ))}
      {typed && found.isSuccess && !found.isFetching && !people.length && (
        <Text style={[a.px_lg, a.pt_lg, a.text_sm, atoms.text_contrast_medium]}>
          {t`Nobody found for “${typed}”`}
        </Text>
      )}
    </View>
  )
}

/*
 * Holds the search field and decides what lies beneath it: the results, or a panel of suggestions
 * or history laid over them. Three texts run through it: typed is what the field shows, sent is
 * the last search as the route has it, and text follows typed once that has been drawn. A search
 * is remembered and given to the trail, which can write it to the route; from there it returns as
 * queryParam. Typeahead and History do their fetching themselves, so it happens only while their
 * panel is open.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, type TextInputInstance, View} from 'react-native'
import {useDrawnFirst} from '@/base/useDrawnFirst'
import * as Layout from '@/components/Layout'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {atoms as a, useTheme} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useActorAutocompleteQuery} from '@/state/people/queries/actor-autocomplete'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {useSearchHistory} from '@/state/search/history'
import {useQueryManager} from '@/state/search/query-manager'
import {useRecentAccounts} from '@/state/search/recent-accounts'
import {useSearchTrail} from '@/state/search/useSearchTrail'
import {catchSecondTap, useBackButton} from '@/state/shell/layers'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {AutocompleteResults} from './AutocompleteResults'
import {SearchHistory} from './SearchHistory'
import {SearchLanguageDropdown} from './SearchLanguageDropdown'
import {SearchScreenInner} from './SearchScreenInner'

interface Props {
  /** What was sent last, as the route keeps it. */
  queryParam: string
  tab: string | undefined
  /** Keeps them in the route. */
  setParams: (params: {q?: string; tab?: string}) => void
  testID: string
  autoFocus?: boolean
  inputPlaceholder?: string
  /** Every search carries them. With an author, the posts of one person are searched. */
  fixedParams?: Record<string, string>
}

/** A field, what is offered while it is written in, and what was found. */
export function SearchScreenShell({
  queryParam,
  tab,
  setParams,
  testID,
  autoFocus = false,
  inputPlaceholder,
  fixedParams,
}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const field = useRef<TextInputInstance>(null)
  const isInFront = useIsFocused()
  const [sent, setSent] = useState(queryParam)
  const [typed, setTyped] = useState(queryParam)
  const [isTyping, setIsTyping] = useState(autoFocus)
  // State is set during the render here, so the old query is not painted before the new one. It
  // cannot loop, as the next pass finds both equal. Text that was typed but not sent gives way to
  // the query from the route.
  if (sent !== queryParam) {
    setSent(queryParam)
    setTyped(queryParam)
  }
  // With an author the panels leave people out and offer terms only.
  const isOfOnePerson = Boolean(fixedParams?.from)
  const {query, queryWithParams, params} = useQueryManager({initialQuery: sent, fixedParams})
  const {terms, remember} = useSearchHistory()
  const accounts = useRecentAccounts()
  const trail = useSearchTrail(sent, q => setParams({q}))

  // The field, the suggestions and the history all send their search through here. Trimming comes
  // first, so cats with a space after it is remembered and searched as plain cats.
  const search = (text: string) => {
    const q = text.trim()
    // Runs before the panel closes, since the results then lie where the finger has just been.
    catchSecondTap()
    setTyped(q)
    setIsTyping(false)
    dismissKeyboard()
    remember(q)
    trail.search(q)
  }
  // Gives up what was typed without searching: the field shows the last query again, and the route
  // is left alone.
  const leaveField = () => {
    setTyped(sent)
    setIsTyping(false)
    dismissKeyboard()
  }
  const focus = () => field.current?.focus()
  // Empties the field and puts the cursor in it. Route and sent stay as they are, so the last
  // results remain beneath, and leaveField can bring their query back.
  const startOver = useEffectEvent(() => {
    setTyped('')
    focus()
  })
  // Only the screen in front listens, so a reset does not empty another search screen further down
  // the stack. What listenSoftReset returns serves as the cleanup.
  useEffect(() => (isInFront ? listenSoftReset(startOver) : undefined), [isInFront])

  // The letter stands in the field before what it leads to is drawn.
  const text = useDrawnFirst(typed.trim())
  const hasHistory = terms.length > 0 || (!isOfOnePerson && accounts.dids.length > 0)
  // With cats as the last search, typing cat opens the suggestions, while cats again gives false
  // and leaves the results in view. An emptied field shows the history even if none is kept, so
  // old results do not stand under it. On a first visit with nothing sent or kept there is no
  // panel, and the page to explore stays visible.
  const panel = !isTyping
    ? undefined
    : text
      ? text !== sent && 'typeahead'
      : (hasHistory || sent !== '') && 'history'
  // A search that was made here is one step: back leads to what stood here before it.
  const undo = panel ? leaveField : trail.back
  // The header's button and this one share the same undo. It is active only in front and while
  // there is something to undo, so other presses keep their usual effect.
  useBackButton(() => undo?.(), isInFront && Boolean(undo))

  return (
    <Layout.Screen testID={testID}>
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton
          onPress={event => {
            // With nothing to undo, the press is left to the button's own way back.
            if (!undo) return
            event.preventDefault()
            catchSecondTap()
            undo()
          }}
        />
        <View style={a.flex_1}>
          <SearchInput
            testID="searchField"
            label={inputPlaceholder ?? t`Search the network`}
            inputRef={field}
            autoFocus={autoFocus}
            value={typed}
            onChangeText={text => {
              setTyped(text)
              // A search closes the panel, and a field that kept its focus sends no new onFocus,
              // so typing has to open it too.
              setIsTyping(true)
            }}
            onFocus={() => setIsTyping(true)}
            onClearText={focus}
            onSubmitEditing={() => search(typed)}
          />
        </View>
      </Layout.Header.Outer>
      <View style={a.flex_1}>
        <SearchScreenInner
          tab={tab}
          query={query}
          queryWithParams={queryWithParams}
          isOfOnePerson={isOfOnePerson}
          hasAuthor={Object.hasOwn(params, 'from')}
          languages={<SearchLanguageDropdown value={params.lang} onChange={params.setLang} />}
          focusSearchInput={tab => {
            // Only the tab is given; navigation merges it into the parameters, so q is kept.
            setParams({tab})
            focus()
          }}
        />
        {panel && (
          <View style={[StyleSheet.absoluteFill, atoms.bg]}>
            {panel === 'typeahead' ? (
              <Typeahead
                text={text}
                hasPeople={!isOfOnePerson}
                onSubmit={() => search(text)}
                onOpen={accounts.remember}
              />
            ) : (
              <History hasPeople={!isOfOnePerson} accounts={accounts} onPick={search} />
            )}
          </View>
        )}
      </View>
    </Layout.Screen>
  )
}

interface TypeaheadProps {
  text: string
  hasPeople: boolean
  onSubmit: () => void
  onOpen: (did: string) => void
}

function Typeahead({text, hasPeople, onSubmit, onOpen}: TypeaheadProps) {
  // A hook cannot be skipped, so where no people are wanted it is given no text, and its data is
  // not passed on either.
  const {data, isFetching} = useActorAutocompleteQuery(hasPeople ? text : '', true)
  return (
    <AutocompleteResults
      searchText={text}
      autocompleteData={hasPeople ? data : undefined}
      isAutocompleteFetching={isFetching}
      onSubmit={onSubmit}
      onProfileClick={({did}) => onOpen(did)}
      onResultPress={dismissKeyboard}
    />
  )
}

interface HistoryProps {
  hasPeople: boolean
  accounts: ReturnType<typeof useRecentAccounts>
  onPick: (term: string) => void
}

/**
 * Brings the kept dids together with their profiles and ties each button to the store it changes.
 * Opening a person again calls remember, just as a suggestion does.
 */
function History({hasPeople, accounts, onPick}: HistoryProps) {
  const {terms, remove, forget} = useSearchHistory()
  // Left empty for one person's posts, which rules out faces and placeholders alike: even if the
  // query stays pending, waiting is 0.
  const dids = hasPeople ? accounts.dids : []
  const {data, isPending} = useProfilesQuery({handles: dids, maintainData: true})
  // Looking profiles up by did keeps the order of the history and leaves out those that did not
  // come. For dids a, b, c and an answer of c, a the strip shows a, c. Before any answer the map
  // is empty.
  const known = new Map(data?.profiles.map(profile => [profile.did, profile]))
  return (
    <SearchHistory
      terms={terms}
      profiles={dids.flatMap(did => known.get(did) ?? [])}
      waiting={isPending ? dids.length : 0}
      onPickTerm={onPick}
      onRemoveTerm={remove}
      onPickProfile={({did}) => accounts.remember(did)}
      onRemoveProfile={({did}) => accounts.remove(did)}
      onClear={() => {
        // Terms and accounts are kept apart, so the one button has to clear both.
        forget()
        accounts.forget()
      }}
    />
  )
}

/*
 * Lists what can be opened while a search is being typed: first a row for the text itself, then
 * the people found for it. It fetches nobody; people and handlers come from the parent, and only
 * the moderation options are read here.
 */
import {useLingui} from '@lingui/react/macro'
import {memo} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {SearchLinkCard} from '@/components/search/SearchLinkCard'
import {SearchProfileCard} from '@/components/search/SearchProfileCard'
import {IS_NATIVE} from '@/env'
import {useModerationOpts} from '@/state/moderation/options'
import {Loader} from './results/states'

interface Props {
  searchText: string
  autocompleteData: readonly ProfileViewBasic[] | undefined
  isAutocompleteFetching: boolean
  /**
   * Passed to the first row on native only. Elsewhere that row is left to its link, where the text
   * is encoded so that a&b stays one query, as a%26b.
   */
  onSubmit: () => void
  onProfileClick: (profile: ProfileViewBasic) => void
  onResultPress: () => void
}

/** While somebody types: the search itself, and people whose names begin so. */
export const AutocompleteResults = memo(function AutocompleteResults({
  searchText,
  autocompleteData: people = [],
  isAutocompleteFetching,
  onSubmit,
  onProfileClick,
  onResultPress,
}: Props) {
  const {t} = useLingui()
  const moderationOpts = useModerationOpts()
  // Profiles are not drawn without moderation options, so the page waits for them. A fetch hides
  // the list only while there is nobody to show: people already there stay, and a finished answer
  // without people still leaves the row for the text.
  if (!moderationOpts || (isAutocompleteFetching && !people.length)) return <Loader />
  return (
    <ScrollView
      testID="searchAutocomplete"
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
    >
      <SearchLinkCard
        label={t`Search for “${searchText}”`}
        onPress={IS_NATIVE ? onSubmit : undefined}
        to={`/search?q=${encodeURIComponent(searchText)}`}
        style={{borderBottomWidth: StyleSheet.hairlineWidth}}
      />
      {people.map(profile => (
        <SearchProfileCard
          key={profile.did}
          profile={profile}
          moderationOpts={moderationOpts}
          onPress={() => {
            // One press makes two reports: first who was opened, then that something was.
            onProfileClick(profile)
            onResultPress()
          }}
        />
      ))}
      <View style={{height: 200}} />
    </ScrollView>
  )
})

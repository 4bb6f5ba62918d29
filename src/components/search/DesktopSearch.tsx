/*
 * Shows a search field with a panel of suggestions below it. The typed text feeds the people query
 * and decides whether the panel is open. Submitting closes the panel and opens the search page,
 * while choosing a person or clearing the field empties the text. The panel also waits for the
 * moderation options, which its profile cards need.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Loader} from '@/components/Loader/Loader'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {atoms as a, useTheme} from '@/components/theme'
import {useModerationOpts} from '@/state/moderation/options'
import {useActorAutocompleteQuery} from '@/state/people/queries/actor-autocomplete'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {SearchLinkCard} from './SearchLinkCard'
import {SearchProfileCard} from './SearchProfileCard'

/** The search of wide windows, with people below the field while one types. */
export function DesktopSearch() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const [q, setQ] = useState('')
  // Kept apart from `q`, so that the panel can close while the text stays in the field.
  const [isOpen, setIsOpen] = useState(false)
  // Until there is data the list is empty. The loader shows only then; a fetch with people already
  // at hand leaves them in place.
  const {data: people = [], isFetching} = useActorAutocompleteQuery(q, true)
  const moderationOpts = useModerationOpts()
  // Each change of the text goes through here, so an edit after a submit opens the panel again and
  // an empty text closes it.
  const type = (text: string) => {
    setQ(text)
    setIsOpen(text !== '')
  }
  return (
    <View style={a.gap_xs}>
      <SearchInput
        label={t`Search`}
        value={q}
        onChangeText={type}
        onClearText={() => type('')}
        onSubmitEditing={() => {
          setIsOpen(false)
          // Submitting “ana” pushes the search page with that text; an empty field only closes the
          // panel.
          if (q) navigation.push('Search', {q})
        }}
      />
      {q !== '' && isOpen && moderationOpts && (
        <View
          style={[
            a.w_full,
            a.border,
            a.rounded_md,
            a.overflow_hidden,
            atoms.bg,
            atoms.border_contrast_low,
          ]}
        >
          {isFetching && !people.length ? (
            <View style={[a.align_center, a.p_lg]}>
              <Loader />
            </View>
          ) : (
            <>
              <SearchLinkCard
                label={t`Search for “${q}”`}
                to={`/search?q=${encodeURIComponent(q)}`}
                style={people.length > 0 && {borderBottomWidth: StyleSheet.hairlineWidth}}
              />
              {people.map(profile => (
                <SearchProfileCard
                  key={profile.did}
                  profile={profile}
                  moderationOpts={moderationOpts}
                  onPress={() => type('')}
                />
              ))}
            </>
          )}
        </View>
      )}
    </View>
  )
}

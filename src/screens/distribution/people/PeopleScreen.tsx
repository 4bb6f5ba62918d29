/*
 * Shows the register with a search field, a filter and the list of whoever matches. The screen
 * holds the typed query and the choice, and `usePeople` turns them into the people and the counts.
 * Along with the people come the `question` and the `answered` choice they belong to, and these
 * are what the list and the empty page receive. The subtitle tells how many are confirmed or,
 * during a first sync, how many have arrived.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {atoms as a, useTheme} from '@/components/theme'
import type {Choice} from '@/lib/distribution/person'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {CountPair} from '@/screens/distribution/kit/Numeral'
import {ScreenHeader, Subtitle} from '@/screens/distribution/kit/ScreenHeader'
import {Segmented} from '@/screens/distribution/kit/Segmented'
import {useLocalRegisterState} from '@/state/distribution/people'
import {useSyncActivity} from '@/state/distribution/sync'
import {usePeople} from '@/state/distribution/usePeople'
import {useDistributionNavigation} from '../routes'
import {NoPeople} from './NoPeople'
import {PeopleList} from './PeopleList'
import {PeopleMenu} from './PeopleMenu'
import {SyncFailed} from './SyncFailed'

/** The register: one finds a name in it with a few letters, and confirms who stands before one. */
export function PeopleScreen() {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const navigation = useDistributionNavigation()
  const [query, setQuery] = useState('')
  const [choice, setChoice] = useState<Choice>('all')
  // `answered` goes to the empty page in place of `choice`, so its sentence fits the list on the
  // screen and not a filter whose result is still to come.
  const {people, question, answered, total, confirmed} = usePeople(query, choice)
  // Search and filter stand beside the list and not in its header, so they stay in view while the
  // people scroll.
  return (
    <View testID="peopleScreen" style={[a.flex_1, bg]}>
      <ScreenHeader
        title={t`People`}
        subtitle={<Count confirmed={confirmed} total={total} />}
        actions={
          <>
            <HeadButton
              icon={Plus}
              label={t`Add a person`}
              onPress={() => navigation.navigate('PersonEdit')}
            />
            <PeopleMenu />
          </>
        }
      />
      <View style={[a.px_lg, a.pb_sm, a.gap_sm, useContentWidth()]}>
        <SearchInput label={t`Search people`} value={query} onChangeText={setQuery} />
        <Segmented
          value={choice}
          onChange={setChoice}
          options={[
            {value: 'all', label: t`All`},
            {value: 'open', label: t`To confirm`},
            {value: 'confirmed', label: t({message: 'Confirmed', context: 'People'})},
          ]}
        />
      </View>
      <SyncFailed />
      <PeopleList
        question={question}
        people={people}
        empty={
          people.length ? undefined : <NoPeople query={query} choice={answered} total={total} />
        }
      />
    </View>
  )
}

/** How far the confirming is. While the register comes for the first time, how many are here. */
function Count({confirmed, total}: {confirmed: number; total: number}) {
  const {t} = useLingui()
  const {syncing} = useSyncActivity()
  // True for each state but 'whole', so also while the register is being read.
  const isFirst = useLocalRegisterState() !== 'whole'
  // Both conditions are needed: a whole register that syncs again keeps its count, and a partial
  // one with no sync running does not claim to be loading.
  if (isFirst && syncing) {
    // With 250 people here the subtitle reads 'Loading: 250 people so far'; with none it is just
    // 'Loading…'.
    const here = t`${plural(total, {one: '# person so far', other: '# people so far'})}`
    return <Subtitle>{total ? t`Loading: ${here}` : t`Loading…`}</Subtitle>
  }
  // Read aloud as one sentence, such as '40 of 250 confirmed', instead of two loose numbers.
  return (
    <View accessible accessibilityLabel={t`${confirmed} of ${total} confirmed`}>
      <CountPair value={confirmed} total={total} size={14} />
    </View>
  )
}

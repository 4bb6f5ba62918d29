/*
 * Lets one pick a person and shows the row of that person's shops. The picked name becomes a did,
 * either from a profile query or from the session, and the row is drawn only once that did is
 * known. The dialog of ready-made businesses is separate and has its own control.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {PlaybookDialog} from '@/components/business/playbooks/PlaybookDialog'
import {useDialogControl} from '@/components/Dialog'
import {Pill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import {ShopsRow} from '@/screens/people/Profile/shops-row/ShopsRow'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useSay} from './pieces'

const PEOPLE = ['amina', 'youssef', 'karim', 'lea']

/** What a profile shows of somebody's shops. */
export function Shops() {
  const say = useSay()
  const {currentAccount} = useSession()
  // Holds a name from PEOPLE or the special value 'own', which stands for the signed-in account.
  const [name, setName] = useState(PEOPLE[0])
  const playbooks = useDialogControl()
  const {data} = useProfileQuery({did: name === 'own' ? undefined : `${name}.mirvak.test`})
  // Stays undefined while the profile has no data, or for 'own' when nobody is signed in; the row
  // is then left out. The did is also the row's key, so another person gets a freshly mounted row
  // and no state carries over.
  const did = name === 'own' ? currentAccount?.did : data?.did
  return (
    <View style={a.gap_lg}>
      <View style={[a.flex_row, a.flex_wrap, a.gap_sm]}>
        {[...PEOPLE, 'own'].map(one => (
          <Pill
            key={one}
            label={one === 'own' ? say('My own', 'متجري') : one}
            selected={one === name}
            onPress={() => setName(one)}
          />
        ))}
      </View>
      {did && (
        <View key={did} style={[a.gap_lg, {marginHorizontal: -a.px_lg.paddingLeft}]}>
          <ShopsRow did={did} />
        </View>
      )}
      <Pill
        label={say('Ready-made businesses', 'أعمال جاهزة')}
        selected={false}
        onPress={playbooks.open}
      />
      <PlaybookDialog control={playbooks} />
    </View>
  )
}

import {type ComponentProps, type ReactNode, useState} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import type {ActorViewerState, ProfileView} from '@/atproto/lexicon/actor'
import type {IconComponent} from '@/components/icons/template'
import * as Layout from '@/components/Layout'
import {PagedList} from '@/components/List/PagedList'
import {PeopleLoading} from '@/components/people/PeopleLoading'
import {PersonRow} from '@/components/people/PersonRow'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {currentProfile} from '@/state/cache/profile-shadow'

interface Props {
  testID: string
  title: string
  /** What it means to be on this list. */
  note: string
  emptyMessage: string
  emptyIcon: IconComponent
  accounts: ProfileView[]
  query: ComponentProps<typeof PagedList>['query']
  /** The network may go on listing somebody for a while after it is over. */
  isOn: (viewer: ActorViewerState) => boolean
  /** Ends the mute or the block of one of them, and brings it back. */
  actionOf: (account: ProfileView) => ReactNode
}

/** Who was taken off the list stays in sight until the page is left: so it can be taken back. */
function useStaying(accounts: ProfileView[], isOn: Props['isOn']): ProfileView[] {
  const [staying, setStaying] = useState<ProfileView[]>([])
  const known = new Set(staying.map(({did}) => did))
  const added = accounts.filter(
    account => !known.has(account.did) && isOn(currentProfile(account).viewer ?? {}),
  )
  if (!added.length) return staying
  const all = [...staying, ...added]
  setStaying(all)
  return all
}

/** The accounts that the reader has muted, or blocked. */
export function AccountList({
  testID,
  title,
  note,
  emptyMessage,
  emptyIcon,
  accounts: listed,
  query,
  isOn,
  actionOf,
}: Props) {
  const accounts = useStaying(listed, isOn)
  return (
    <Layout.Screen testID={testID}>
      <Layout.ViewHeader title={title} />
      <Info note={note} />
      <PagedList
        items={accounts}
        keyOf={({did}) => did}
        renderItem={({item, index}) => (
          <PersonRow profile={item} noBorder={index === 0} action={actionOf(item)} />
        )}
        loading={<PeopleLoading />}
        emptyMessage={emptyMessage}
        emptyIcon={emptyIcon}
        query={query}
      />
    </Layout.Screen>
  )
}

function Info({note, style}: {note: string; style?: StyleProp<ViewStyle>}) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        a.w_full,
        a.px_xl,
        a.py_md,
        a.border_t,
        atoms.border_contrast_low,
        atoms.bg_contrast_25,
        {marginTop: -1},
        style,
      ]}
    >
      <Text style={[a.text_sm, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
        {note}
      </Text>
    </View>
  )
}

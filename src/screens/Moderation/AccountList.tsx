import type {ComponentProps} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import type {ProfileView} from '@/atproto/lexicon/actor'
import * as Layout from '@/components/Layout'
import {PagedList} from '@/components/List/PagedList'
import {PersonRow} from '@/components/people/PersonRow'
import {ProfileCardFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  testID: string
  title: string
  /** What it means to be on this list. */
  note: string
  emptyMessage: string
  accounts: ProfileView[]
  query: ComponentProps<typeof PagedList>['query']
}

/** The accounts that the reader has muted, or blocked. */
export function AccountList({testID, title, note, emptyMessage, accounts, query}: Props) {
  return (
    <Layout.Screen testID={testID}>
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>{title}</Layout.Header.TitleText>
        </Layout.Header.Content>
        <Layout.Header.Slot />
      </Layout.Header.Outer>
      <Info note={note} />
      <PagedList
        items={accounts}
        keyOf={({did}) => did}
        renderItem={({item}) => <PersonRow profile={item} />}
        loading={<ProfileCardFeedLoadingPlaceholder />}
        emptyMessage={emptyMessage}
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

/*
 * Lists the live shows that fit the search, each with its host. Streams name their broadcaster
 * only by did, so the dids are looked up as people first and then joined back to the streams. A
 * row appears when both halves are there, and a tap records the click and opens the stream.
 */
import {useLingui} from '@lingui/react/macro'
import {useContext} from 'react'
import {Pressable, ScrollView, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useOpenLive} from '@/components/live/useOpenLive'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {EmbeddedInsetContext} from '@/components/search/inset'
import {Divider, EmptyState, FailedState, LoadingState} from '@/components/search/states'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {SearchStream} from '@/lib/search/api/search'
import {nameOrHandle} from '@/lib/strings/display-names'
import {countsAsSearch} from '@/lib/strings/limits'
import {useAnalytics} from '@/state/analytics/analytics'
import {type Found, useFoundPeople} from '@/state/search/found-people'
import {useMirvakSearchLive} from '@/state/search/queries/own'

/** Rows end so far above the foot at least. */
export const LIST_END = 120

interface Props {
  query: string
  active: boolean
}

/** Who is on the air with something that fits. */
export function LiveTabPage({query, active}: Props) {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const open = useOpenLive()
  const inset = useContext(EmbeddedInsetContext)
  const isSearch = countsAsSearch(query)
  const {data, isFetching, isError, refetch} = useMirvakSearchLive(query, active)
  const streams = data?.streams ?? []
  // Of a broadcaster only the did is known here; the other two fields fill the shape that the
  // lookup takes.
  const users = streams.map(({broadcasterDid: did}) => ({did, handle: '', displayName: ''}))
  const {people, isLoading} = useFoundPeople(users)
  // Keeps the order of the streams and drops those whose host was not found. Streams by A, B and
  // A, with only A found, give two rows: the first and the third.
  const shown = streams.flatMap(stream => {
    const host = people.find(({user}) => user.did === stream.broadcasterDid)
    return host ? [{stream, host}] : []
  })

  // Any fetch shows the loader, a retry after a failure too, so the old error doesn't linger. The
  // middle part covers a search that has neither begun nor failed. It asks for isSearch, because
  // without words there may never be data and the hint below would not be reached.
  if (isFetching || (isSearch && !data && !isError) || isLoading) return <LoadingState />
  if (isError) return <FailedState onRetry={refetch} />
  // Counted after the join, so streams without a known host also end here. The message depends on
  // whether anything was searched for.
  if (!shown.length) {
    return (
      <EmptyState
        message={
          isSearch ? t`Nobody is live with “${query}”` : t`Type what the show should be about.`
        }
      />
    )
  }
  // The larger of the two wins: an inset of 80 still leaves 120 under the last row, and one of 200
  // leaves 200.
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{paddingBottom: Math.max(inset, LIST_END)}}
    >
      {shown.map(({stream, host}) => (
        <View key={stream.id}>
          <LiveStreamSearchCard
            stream={stream}
            host={host}
            onPress={() => {
              // Recorded before the stream opens, with the id of the stream that was tapped.
              metric('search:liveClick', {streamId: stream.id})
              open(stream)
            }}
          />
          <Divider />
        </View>
      ))}
    </ScrollView>
  )
}

interface CardProps {
  stream: SearchStream
  host: Found
  onPress: () => void
}

function LiveStreamSearchCard({stream: {title}, host: {profile}, onPress}: CardProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  // With no name to show, the label is the title alone and the second line is left out, instead of
  // “live with” followed by nothing.
  const name = nameOrHandle(profile) ?? ''
  return (
    <Pressable
      testID="searchLiveRow"
      accessibilityRole="button"
      accessibilityLabel={name ? t`${title}, live with ${name}` : title}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_lg,
        a.px_lg,
        a.py_md,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <UserAvatar live size={48} avatar={profile?.avatar} name={name} style={{margin: 4}} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {title}
        </Text>
        {!!name && (
          <Text emoji numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
            {name}
          </Text>
        )}
      </View>
    </Pressable>
  )
}

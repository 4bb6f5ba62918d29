import {useLingui} from '@lingui/react/macro'
import {useFocusEffect} from '@react-navigation/native'
import {useCallback, useState} from 'react'
import {View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {StreamingLive_Stroke2_Corner0_Rounded as Live} from '@/components/icons/StreamingLive'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {useBroadcastChannelsQuery} from '@/state/messages/queries/channels'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {ChannelForm} from './ChannelForm'
import {ChannelRow} from './ChannelRow'
import {useDeleteChannel} from './useDeleteChannel'

type Kind = 'my' | 'subscribed'

/** The channels that somebody writes in, and those that they read. */
export function BroadcastChannelsScreen() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const [chosen, setKind] = useState<Kind>()
  const lists = {
    my: useBroadcastChannelsQuery('my'),
    subscribed: useBroadcastChannelsQuery('subscribed'),
  }
  // Who only reads finds at once what they have joined.
  const writesNone = !chosen && lists.my.data?.length === 0
  const isDeciding = writesNone && lists.subscribed.isLoading
  const kind = chosen ?? (writesNone && lists.subscribed.data?.length ? 'subscribed' : 'my')
  const {data, isError, refetch} = lists[kind]
  // Whoever comes back from a channel has read it, left it, or seen that it is gone.
  useFocusEffect(useCallback(() => void refetch({cancelRefetch: false}), [refetch]))
  const pull = usePull(refetch)
  const bottom = useBottomBarOffset(24)
  const form = useDialogControl()
  const remove = useDeleteChannel(refetch)
  const isMine = kind === 'my'
  const label = t`New channel`
  return (
    <StudioScreen testID="broadcastChannels">
      <StudioHead
        title={t`Channels`}
        buttons={<HeadButton testID="newChannel" icon={Plus} label={label} onPress={form.open} />}
        pills={
          <FilterChips<Kind>
            label={t`Which channels`}
            items={[
              {key: 'my', label: t({message: 'Yours', context: 'Channels'})},
              {key: 'subscribed', label: t({message: 'Joined', context: 'Channels'})},
            ]}
            chosen={kind}
            onChoose={setKind}
          />
        }
      />
      {data && !isDeciding ? (
        <List
          key={kind}
          data={data}
          keyExtractor={({id}) => id}
          renderItem={({item}) => (
            <ChannelRow
              channel={item}
              onOpen={() => navigation.navigate('BroadcastChannel', {channelId: item.id})}
              onRemove={isMine ? () => remove(item) : undefined}
            />
          )}
          contentContainerStyle={{paddingBottom: bottom}}
          {...pull}
          ListEmptyComponent={
            isMine ? (
              <Empty
                icon={Live}
                sentence={t`Write once, and everybody who joined your channel reads it.`}
                action={{label, onPress: form.open, primary: true}}
                page
              />
            ) : (
              <Empty
                icon={Live}
                sentence={t`You open a channel with its link. Those that you join will appear here.`}
                page
              />
            )
          }
        />
      ) : isError ? (
        <LoadError
          variant="page"
          sentence={t`The channels could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={a.px_lg}>
          <Loading rows={4} leading="thumb" subtitle />
        </View>
      )}
      <ChannelForm control={form} />
    </StudioScreen>
  )
}

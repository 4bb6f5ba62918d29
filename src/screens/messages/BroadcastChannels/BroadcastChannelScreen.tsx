import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {StreamingLive_Stroke2_Corner0_Rounded as Live} from '@/components/icons/StreamingLive'
import * as Layout from '@/components/Layout'
import {Error as Gone} from '@/components/List/Error'
import type {ListRef} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {kindOf} from '@/lib/errors/kinds'
import {shareUrl} from '@/lib/links/share'
import type {BroadcastMessageRecord, OpenChannel} from '@/lib/messages/api/channels'
import {channelLink} from '@/lib/messages/channel-link'
import {REPLY_BAR_HEIGHT, ReplyBar} from '@/screens/posts/PostThread/reply/ReplyBar'
import {useBroadcastChannelQuery, useBroadcastMessagesFlat} from '@/state/messages/queries/channels'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {ChannelForm} from './ChannelForm'
import {ChannelMenu} from './ChannelMenu'
import {MessageCard} from './MessageCard'
import {MessageField} from './MessageField'
import {Outside} from './Outside'
import {useMemberWords} from './useMemberWords'

/** One channel. Whoever has joined reads what its owner writes. */
export function BroadcastChannelScreen({route}: ScreenProps<'BroadcastChannel'>) {
  const {t} = useLingui()
  // A link may lack it.
  const channelId: string | undefined = route.params?.channelId
  const members = useMemberWords()
  const form = useDialogControl()
  const {data: channel, error, refetch} = useBroadcastChannelQuery(channelId, useIsInFront())
  const isMissing = !channelId || kindOf(error) === 'refused'
  /** For who may read it; the others see what they could join. */
  const inside = !isMissing && (channel?.is_owner || channel?.is_member) ? channel : undefined
  return (
    <Layout.Screen testID="broadcastChannel">
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>{inside?.name ?? t`Channel`}</Layout.Header.TitleText>
          {inside && (
            <Layout.Header.SubtitleText>{members(inside.member_count)}</Layout.Header.SubtitleText>
          )}
        </Layout.Header.Content>
        {inside && <ChannelMenu channel={inside} onEdit={form.open} onChanged={refetch} />}
      </Layout.Header.Outer>
      {isMissing ? (
        <Gone
          icon={Live}
          title={t`This channel does not exist`}
          message={t`It was deleted, or its link is not complete.`}
        />
      ) : inside ? (
        <Messages channel={inside} />
      ) : channel ? (
        <Outside channel={channel} onJoined={refetch} />
      ) : error ? (
        <LoadError
          variant="page"
          sentence={t`The channel could not be opened.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <Waiting />
      )}
      <ChannelForm control={form} channel={channel} />
    </Layout.Screen>
  )
}

const Waiting = () => (
  <View style={a.px_lg}>
    <Loading rows={5} subtitle />
  </View>
)

function Messages({channel}: {channel: OpenChannel}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {id, name, description, is_owner: isOwner = false, last_message_at: lastAt} = channel
  const query = useBroadcastMessagesFlat(id)
  const {refetch} = query
  // Its time changes with each new message.
  useEffect(() => void refetch({cancelRefetch: false}), [lastAt, refetch])
  const below = useBottomBarOffset()
  const list = useRef<ListRef<BroadcastMessageRecord>>(null)
  return (
    <>
      <PagedList
        ref={list}
        items={query.messages}
        keyOf={message => message.id}
        renderItem={({item}) => <MessageCard message={item} isOwn={isOwner} />}
        query={query}
        foot={isOwner ? REPLY_BAR_HEIGHT : 0}
        list={{keyboardDismissMode: 'on-drag', keyboardShouldPersistTaps: 'handled'}}
        top={
          <View style={[a.px_lg, a.pt_xs, !!description && a.pb_md]}>
            {!!description && (
              <Text emoji style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
                {description}
              </Text>
            )}
          </View>
        }
        loading={<Waiting />}
        failed={
          <LoadError
            variant="page"
            sentence={t`The messages could not be loaded.`}
            onRetry={() => void query.refetch()}
          />
        }
        empty={
          <Empty
            icon={Live}
            sentence={
              isOwner
                ? t`What you write here reaches everybody who has joined. Share the channel’s link to invite people.`
                : t`Nothing has been written here yet.`
            }
            action={
              isOwner
                ? {label: t`Share`, onPress: () => void shareUrl(channelLink(id), name)}
                : undefined
            }
            page
          />
        }
      />
      {isOwner && (
        <>
          {/* Nothing is read below the field. */}
          <View style={[a.absolute, a.left_0, a.right_0, a.bottom_0, atoms.bg, {height: below}]} />
          <ReplyBar>
            <MessageField
              channelId={id}
              seen={query.messages[0]?.id}
              onSent={() => void list.current?.scrollToOffset({offset: 0, animated: true})}
            />
          </ReplyBar>
        </>
      )}
    </>
  )
}

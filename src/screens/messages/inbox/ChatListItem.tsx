import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {ReactNode} from 'react'
import type {GestureResponderEvent} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import type {MirvakConversation} from '@/lib/messages/api/types'
import type {Chat} from '@/lib/messages/merge'
import {chatPreview} from '@/lib/messages/preview'
import {isDeletedAccount} from '@/lib/strings/handles'
import {useAnalytics} from '@/state/analytics/analytics'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useChatName} from '@/state/messages/chat-name'
import {useTellingHandle} from '@/state/messages/namesakes'
import {prefetchOwnConversation} from '@/state/messages/own/prefetch'
import {useSetMessagesPaneView} from '@/state/messages/pane-view'
import {useModerationOpts} from '@/state/moderation/options'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'
import {useSession} from '@/state/session'
import {ChatRow, FACE} from './ChatRow'
import {ConvoMenu} from './ConvoMenu'
import {useLateMenu} from './late-menu'
import {SwipeableChat} from './SwipeableChat'
import {useOpenNetworkConvo} from './useOpenNetworkConvo'

interface Props {
  convo: ConvoView
  showMenu?: boolean
  /** The own chat carries the conversation, too. */
  isMirvak?: boolean
  /** What both services know of it together. */
  chat?: Chat
  /** Over the row. */
  children?: ReactNode
}

/** The row of a conversation on the network's chat. */
export function ChatListItem({convo, ...rest}: Props) {
  const did = useSession().currentAccount?.did
  const moderationOpts = useModerationOpts()
  const profile = convo.members.find(member => member.did !== did)
  if (!profile || !moderationOpts) return null
  return (
    <ChatListItemReady
      {...rest}
      convo={convo}
      profile={profile as AnyProfileView}
      moderationOpts={moderationOpts}
    />
  )
}

interface ReadyProps extends Props {
  /** The other one's. */
  profile: AnyProfileView
  moderationOpts: ModerationOpts
}

function ChatListItemReady({profile, convo, isMirvak = false, ...rest}: ReadyProps) {
  const open = useOpenNetworkConvo()
  const shadowed = useProfileShadow(profile)
  return (
    <PersonRow
      {...rest}
      profile={shadowed}
      convo={convo}
      to={`/messages/${encodeURIComponent(convo.id)}`}
      onOpen={() => open(convo, shadowed, isMirvak)}
    />
  )
}

interface OwnProps {
  mirvakConvo: MirvakConversation
  chat?: Chat
}

/** The row of a conversation between two that only the own chat has. */
export function MirvakOnlyChatListItem({mirvakConvo: own, chat}: OwnProps) {
  const did = useSession().currentAccount?.did
  const moderationOpts = useModerationOpts()
  const other = own.members.find(member => member.did !== did)
  if (!other || !moderationOpts) return null
  return (
    <OwnOnlyReady
      own={own}
      chat={chat}
      profile={other as AnyProfileView}
      moderationOpts={moderationOpts}
    />
  )
}

interface OwnReadyProps extends Pick<ReadyProps, 'profile' | 'moderationOpts' | 'chat'> {
  own: MirvakConversation
}

function OwnOnlyReady({own, profile, ...rest}: OwnReadyProps) {
  const queryClient = useQueryClient()
  const shadowed = useProfileShadow(profile)
  return (
    <PersonRow
      {...rest}
      profile={shadowed}
      own={own}
      to={`/messages/${own.id}`}
      onOpen={() => {
        unstableCacheProfileView(queryClient, shadowed)
        const opened = {mirvakConvoId: own.id, members: own.members}
        queryClient.setQueryData(['mirvak-only-convo', own.id], opened)
        void prefetchOwnConversation(queryClient, own.id)
      }}
    />
  )
}

interface PersonRowProps {
  profile: AnyProfileView
  moderationOpts: ModerationOpts
  convo?: ConvoView
  own?: MirvakConversation
  chat?: Chat
  showMenu?: boolean
  children?: ReactNode
  to: string
  /** Before the conversation opens. */
  onOpen: () => void
}

function PersonRow({
  profile,
  moderationOpts,
  convo,
  own: ownConvo,
  chat,
  showMenu = true,
  children,
  to,
  onOpen,
}: PersonRowProps) {
  const {t, i18n} = useLingui()
  const {metric} = useAnalytics()
  const handle = useTellingHandle(profile)
  const did = useSession().currentAccount?.did ?? ''
  const menu = useLateMenu()
  const setPaneView = useSetMessagesPaneView()
  const own = ownConvo ?? chat?.own
  const moderation = moderateProfile(profile, moderationOpts)
  const isGone = isDeletedAccount(profile)
  const name = useChatName()(profile, moderation)
  const preview = chatPreview(i18n, {convo, own, isOwnNewer: chat?.isOwnNewer}, {did})

  const onPress = (event: GestureResponderEvent) => {
    setPaneView(undefined)
    onOpen()
    if (isGone) {
      event.preventDefault()
      return menu.open()
    }
    metric('chat:open', {logContext: 'ChatsList'})
  }
  return (
    <SwipeableChat convo={convo} own={own}>
      <ChatRow
        testID={`chat-${profile.handle}`}
        to={to}
        title={name}
        handle={handle}
        hint={t`Opens the chat with ${name}`}
        face={
          <PreviewableUserAvatar
            disableHoverCard
            disableNavigation
            profile={profile}
            size={FACE}
            moderation={moderation.ui('avatar')}
          />
        }
        badge={<ProfileBadge profile={profile} />}
        preview={moderation.blocked ? {...preview, text: t`Blocked`} : preview}
        isUnread={
          !moderation.blocked &&
          !isGone &&
          (chat?.unread ?? convo?.unreadCount ?? own?.unreadCount ?? 0) > 0
        }
        isMuted={chat?.isMuted ?? !!(convo?.muted || own?.isMuted)}
        isPinned={own?.isPinned}
        isDimmed={isGone || moderation.blocked}
        onPress={onPress}
        onLongPress={menu.open}
        menu={
          <ConvoMenu
            menu={menu}
            convo={convo}
            own={own}
            profile={isGone ? undefined : profile}
            hideTrigger={!showMenu}
          />
        }
      />
      {children}
    </SwipeableChat>
  )
}

import {useLingui} from '@lingui/react/macro'
import {StackActions} from '@react-navigation/native'
import type {ComponentProps} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useDialogContext} from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {personName} from '@/components/studio-kit/names'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Chat} from '@/lib/messages/merge'
import {isDeletedAccount} from '@/lib/strings/handles'
import {useAnalytics} from '@/state/analytics/analytics'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useRecentChats} from '@/state/messages/useRecentChats'
import {useModerationOpts} from '@/state/moderation/options'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useAgent} from '@/state/session'
import {navigationRef} from '@/state/shell/navigation/ref'
import {parkVideoLightbox} from '@/state/videos/lightbox'
import {SidewaysRow} from './SidewaysRow'

const ITEM_WIDTH = 64

/** The other one of a conversation, where there is somebody to send a post to. */
function partnerIn({convo, own, isMuted}: Chat, did: string | undefined) {
  // The own chat service tells less of people; the rest is known by their shadow.
  const members = (convo ?? own)?.members as ProfileViewBasic[] | undefined
  const partner = members?.find(member => member.did !== did)
  return isMuted || (partner && isDeletedAccount(partner)) ? undefined : partner
}

/** The people that the user writes with: one tap takes the post into their conversation. */
export function RecentChats({postUri}: {postUri: string}) {
  const {metric} = useAnalytics()
  const {close} = useDialogContext()
  const agent = useAgent()
  const moderationOpts = useModerationOpts()
  const recent = useRecentChats()
  const chats = recent.chats?.flatMap(chat => {
    const partner = partnerIn(chat, agent.did)
    const id = chat.convo?.id ?? chat.own?.id
    return partner && id ? [{id, partner}] : []
  })
  if (!moderationOpts || (recent.isPartial && !chats?.length)) return null

  const open = (conversation: string) =>
    close(() => {
      metric('share:press:recentDm')
      parkVideoLightbox()
      const params = {conversation, embed: postUri}
      navigationRef.dispatch(StackActions.push('MessagesConversation', params))
    })
  return (
    <View>
      <SidewaysRow>
        {chats?.length
          ? chats.map(({id, partner}) => (
              <RecentChatItem
                key={id}
                profile={partner}
                moderationOpts={moderationOpts}
                onPress={() => open(id)}
              />
            ))
          : [1, 2, 3, 4, 5].map(key => <ChatSkeleton key={key} />)}
      </SidewaysRow>
      {chats?.length === 0 && <NoConvos />}
    </View>
  )
}

interface ItemProps {
  profile: ProfileViewBasic
  moderationOpts: ModerationOpts
  onPress: () => void
}

function RecentChatItem({profile, moderationOpts, onPress}: ItemProps) {
  const {i18n} = useLingui()
  const partner = useProfileShadow(profile)
  const {viewer, avatar} = partner
  const isBlocked = useIsBlocked()
  const chat = {
    name: personName(i18n, partner),
    avatar,
    moderation: moderateProfile(partner, moderationOpts).ui('avatar'),
    isBlocked: !!(viewer?.blocking || viewer?.blockedBy) || isBlocked(partner.did),
  }
  return <ChatAvatarItem chat={chat} onPress={onPress} />
}

interface ChatProps extends Pick<ItemProps, 'onPress'> {
  chat: Pick<ComponentProps<typeof UserAvatar>, 'avatar' | 'moderation'> & {
    name: string
    isBlocked: boolean
  }
}

/** A conversation's face over its name. */
function ChatAvatarItem({chat: {name, avatar, moderation, isBlocked}, onPress}: ChatProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {mirror} = useReading()
  return (
    <Pressable
      role="button"
      accessibilityLabel={t`Send to ${name}`}
      disabled={isBlocked}
      onPress={onPress}
      style={({pressed}) => [
        styles.item,
        mirror,
        (pressed || isBlocked) && {opacity: isBlocked ? 0.4 : 0.6},
      ]}
    >
      <UserAvatar size={48} avatar={avatar} name={name} moderation={moderation} />
      <Text emoji numberOfLines={1} style={[a.text_xs, a.text_center, text_contrast_medium]}>
        {name}
      </Text>
    </Pressable>
  )
}

function Skeleton({face, ...size}: {face: number; width: number; height: number}) {
  const {bg_contrast_50} = useTheme().atoms
  return (
    <View style={[styles.item, size]}>
      <View style={[a.rounded_full, bg_contrast_50, {width: face, height: face}]} />
      <View style={[a.rounded_xs, bg_contrast_50, {width: face, height: 10}]} />
    </View>
  )
}

const ChatSkeleton = () => <Skeleton face={48} width={ITEM_WIDTH} height={71} />

/** For a dialog of its own, with larger faces. */
export const ConvoSkeleton = () => <Skeleton face={72} width={80} height={95} />

function NoConvos() {
  const {t} = useLingui()
  const {text_contrast_high, bg_contrast_25} = useTheme().atoms
  return (
    <View style={[a.absolute, a.inset_0, a.align_center, a.justify_center, a.px_2xl]}>
      <View style={[a.absolute, a.inset_0, bg_contrast_25, {opacity: 0.5}]} />
      <Text style={[a.text_sm, a.font_semi_bold, a.text_center, text_contrast_high]}>
        {t`The people you write to will appear here.`}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  item: {width: ITEM_WIDTH, alignItems: 'center', gap: 6},
})

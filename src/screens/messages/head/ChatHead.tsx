import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isBlockedOrBlocking} from '@/lib/records/relation'
import {isDeletedAccount} from '@/lib/strings/handles'
import {useChatName} from '@/state/messages/chat-name'
import {useTellingHandle} from '@/state/messages/namesakes'
import {useNetworkConvoOptional} from '@/state/messages/network/provider'
import {useOwnConversationsPart} from '@/state/messages/own/conversations'
import {openSearch} from '@/state/messages/search'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {ConvoMenu} from '../inbox/ConvoMenu'
import {useLateMenu} from '../inbox/late-menu'
import type {HeadProps} from './ChatHeadSlot'
import {FACE, HeadFrame} from './HeadFrame'
import {MirvakPresenceOrHandle, usePresenceWords} from './Presence'

type Props = HeadProps & Required<Pick<HeadProps, 'profile' | 'moderation'>>

/** Who the other is, and whether they are there. */
export function ChatHead({profile, moderation, isMirvak}: Props) {
  const menu = useLateMenu()
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const queryClient = useQueryClient()
  const navigation = useNavigationDeduped()
  const network = useNetworkConvoOptional()?.convo
  const own = useOwnConvoWith(profile.did)
  // On either chat service: both go quiet together.
  const isMuted = !!network?.muted || !!own?.isMuted
  const name = useChatName()(profile, moderation)
  const handle = useTellingHandle(profile)
  const isGone = isDeletedAccount(profile)
  const isReachable = !isGone && !isBlockedOrBlocking(profile)
  const presence = usePresenceWords(isMirvak && isReachable ? profile.did : '')
  const openProfile = () => {
    unstableCacheProfileView(queryClient, profile)
    navigation.push('Profile', {name: profile.did})
  }
  return (
    <HeadFrame
      label={t`${name}, open the profile`}
      state={reading.listed([handle, presence.words])}
      onPress={isGone ? undefined : openProfile}
      menu={
        <ConvoMenu
          menu={menu}
          convo={network}
          own={own}
          profile={isGone ? undefined : profile}
          currentScreen="conversation"
          onSearch={() => own && openSearch(own.id)}
        />
      }
    >
      <PreviewableUserAvatar
        disableHoverCard
        disableNavigation
        profile={profile}
        size={FACE}
        moderation={moderation.ui('avatar')}
      />
      <View style={[a.flex_1, reading.alignStart]}>
        <View style={[reading.row, a.align_center, a.gap_xs, a.max_w_full]}>
          <Text
            emoji
            numberOfLines={1}
            accessibilityRole="header"
            style={[a.text_lg, a.font_semi_bold, a.leading_snug, a.flex_shrink]}
          >
            {name}
          </Text>
          <ProfileBadge profile={profile} />
        </View>
        <View style={[reading.row, a.align_center, a.gap_sm, a.self_stretch]}>
          {handle && (
            <Text numberOfLines={1} style={[a.text_xs, styles.handle, atoms.text_contrast_medium]}>
              {handle}
            </Text>
          )}
          {isReachable && (
            <View style={a.flex_shrink}>
              <MirvakPresenceOrHandle
                otherUserDid={profile.did}
                isMuted={isMuted}
                isMirvak={isMirvak}
              />
            </View>
          )}
        </View>
      </View>
    </HeadFrame>
  )
}

/** As far as the menu uses it: the head is not drawn for each message. */
const useOwnConvoWith = (did: string) =>
  useOwnConversationsPart(all => {
    const found = all.find(
      ({type, members}) => type !== 'group' && members.some(member => member.did === did),
    )
    if (!found) return undefined
    const {id, type, members, rizazadConvoId, isPinned, isArchived, isMuted} = found
    return {id, type, members, rizazadConvoId, isPinned, isArchived, isMuted}
  })

const styles = StyleSheet.create({handle: {flexShrink: 0, maxWidth: '60%'}})

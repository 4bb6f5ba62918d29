/*
 * Presents a channel by its name, description and number of members, with a button to join. A join
 * is followed by `onJoined`, which asks for the reader's standing anew. A failed request is
 * checked the same way before any error is told, so what counts is the membership found afterwards
 * and not the answer to the request.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {SendButton} from '@/components/forms/buttons'
import {StreamingLive_Stroke2_Corner0_Rounded as Live} from '@/components/icons/StreamingLive'
import {IconCircle} from '@/components/studio-kit/IconCircle'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {OpenChannel} from '@/lib/messages/api/channels'
import {useJoinBroadcastChannelMutation} from '@/state/messages/queries/channels'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useMemberWords} from './useMemberWords'

interface Props {
  /**
   * The name, description and count shown come from here; only the check after a failure reads the
   * newly fetched channel.
   */
  channel: OpenChannel
  /** Asks how the reader stands in the channel now. */
  onJoined: () => Promise<{data?: OpenChannel}>
}

/** What a channel shows to who has not joined it. */
export function Outside({channel, onJoined}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const playHaptic = useHaptics()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useJoinBroadcastChannelMutation()
  const members = useMemberWords()
  const join = () =>
    once(async () => {
      playHaptic('Light')
      try {
        await mutateAsync(channel.id)
        // Awaited inside the `try`: if asking fails here, it is asked once more below before an
        // error is told.
        await onJoined()
      } catch (error) {
        // The answer may have been lost after they had joined.
        const {data} = await onJoined()
        // With no data the membership is unknown, and the error is shown. Only a clear `is_member`
        // keeps it quiet.
        if (!data?.is_member) Toast.showError(error)
      }
    })
  // Common to the description and the count of members.
  const quiet = [a.text_md, a.text_center, a.leading_snug, atoms.text_contrast_medium]
  return (
    <View style={[a.align_center, a.gap_md, a.px_2xl, {paddingTop: 64}]}>
      <IconCircle icon={Live} />
      <Text emoji accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
        {channel.name}
      </Text>
      {!!channel.description && (
        <Text emoji style={quiet}>
          {channel.description}
        </Text>
      )}
      <Text style={quiet}>{members(channel.member_count)}</Text>
      <View style={[a.w_full, a.pt_md]}>
        <SendButton testID="joinChannel" label={t`Join`} isBusy={isBusy} onPress={join} />
      </View>
    </View>
  )
}

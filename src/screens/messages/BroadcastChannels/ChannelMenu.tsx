/*
 * Offers an owner editing, sharing and deleting, a member muting and leaving, and gives an empty
 * list to who is neither. Muting and leaving go through `change`, which sends the request, waits
 * for `onChanged` and only then tells of the success. Deleting goes through a hook of its own,
 * which puts a question first. Editing is handed to the parent by `onEdit`, and sharing needs only
 * the channel's id and name.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {ArrowBoxLeft_Stroke2_Corner0_Rounded as Leave} from '@/components/icons/ArrowBoxLeft'
import {ArrowShareRight_Stroke2_Corner2_Rounded as Share} from '@/components/icons/ArrowShareRight'
import {Bell2_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell2'
import {Bell2Off_Stroke2_Corner0_Rounded as BellOff} from '@/components/icons/Bell2Off'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {RowMenu} from '@/components/shop/seller-list/RowMenu'
import * as Toast from '@/components/Toast'
import {shareUrl} from '@/lib/links/share'
import type {OpenChannel} from '@/lib/messages/api/channels'
import {channelLink} from '@/lib/messages/channel-link'
import {
  useLeaveBroadcastChannelMutation,
  useMuteBroadcastChannelMutation,
} from '@/state/messages/queries/channels'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {useDeleteChannel} from './useDeleteChannel'

interface Props {
  channel: OpenChannel
  onEdit: () => void
  /** What the reader is in the channel has changed. */
  onChanged: () => Promise<unknown>
}

/** What its owner and its members can do with a channel besides writing and reading. */
export function ChannelMenu({channel, onEdit, onChanged}: Props) {
  const {t} = useLingui()
  const goBack = useGoBack()
  const isHere = useIsHere()
  const remove = useDeleteChannel(onChanged, () => {
    // Asked when the deletion is done, not when it was pressed: the reader may have gone elsewhere
    // meanwhile, and going back then would take them off another screen.
    if (isHere()) goBack()
  })
  const leave = useLeaveBroadcastChannelMutation()
  const mute = useMuteBroadcastChannelMutation()
  const {once} = useOnce()
  // A channel without `muted` counts as one that is heard, so the menu offers to mute it and sends
  // `muted: true`.
  const {id: channelId, name, is_owner, is_member, muted = false} = channel
  const change = (act: () => Promise<unknown>, told: string) =>
    once(async () => {
      try {
        await act()
        // Awaited before the toast, so that the success is told after the channel was asked for
        // anew.
        await onChanged()
        Toast.show(told)
      } catch (error) {
        // The channel may be gone, or the answer got lost.
        void onChanged()
        Toast.showError(error)
      }
    })
  const owners = [
    {label: t`Edit`, icon: Pencil, onPress: onEdit},
    {label: t`Share`, icon: Share, onPress: () => void shareUrl(channelLink(channelId), name)},
    {label: t`Delete`, icon: Trash, onPress: () => remove(channel)},
  ]
  const members = [
    {
      label: muted ? t`Unmute the channel` : t`Mute the channel`,
      icon: muted ? Bell : BellOff,
      // Both the value sent and the words told are fixed at the press. With `muted` true it sends
      // false and tells of hearing again, even though `onChanged` may have turned `muted` round by
      // the time the toast shows.
      onPress: () =>
        change(
          () => mute.mutateAsync({channelId, muted: !muted}),
          muted
            ? t`You will hear of new messages again`
            : t`You will no longer hear of new messages`,
        ),
    },
    {
      label: t`Leave the channel`,
      icon: Leave,
      onPress: () => change(() => leave.mutateAsync(channelId), t`You have left the channel`),
    },
  ]
  return (
    <RowMenu
      label={t`More about this channel`}
      items={is_owner ? owners : is_member ? members : []}
    />
  )
}

import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useRemove} from '@/components/shop/seller-list/useRemove'
import type {BroadcastChannelRecord} from '@/lib/messages/api/channels'
import {isolated} from '@/lib/strings/text'
import {useDeleteBroadcastChannelMutation} from '@/state/messages/queries/channels'

/**
 * Deletes a channel, after a question that tells who loses it. When that fails, it may be gone already:
 * `look` asks for what is shown anew.
 */
export function useDeleteChannel(look: () => Promise<unknown>, onDone?: () => void) {
  const {t} = useLingui()
  const {mutateAsync} = useDeleteBroadcastChannelMutation()
  const remove = useRemove(async id => {
    await mutateAsync(id).catch(error => {
      void look()
      throw error
    })
    onDone?.()
  })
  return ({id, name, member_count: count}: BroadcastChannelRecord) => {
    const title = isolated(name)
    remove(id, {
      title: t`Delete this channel?`,
      message: count
        ? t`${plural(count, {one: '# member will lose', other: '# members will lose'})} ${title} with all its messages.`
        : t`${title} will be gone, with all its messages.`,
      done: t`The channel is deleted`,
    })
  }
}

import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useRemove} from '@/components/trade/seller-list/useRemove'
import type {BroadcastChannelRecord} from '@/lib/api/mirvak/creator/channels'
import {isolated} from '@/lib/strings/text'
import {useDeleteBroadcastChannelMutation} from '@/state/queries/creator/channels'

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

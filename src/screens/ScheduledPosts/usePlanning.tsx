import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {parseAtUri} from '@/atproto/ids/at-uri'
import {useDialogControl} from '@/components/Dialog'
import {PaperPlane_Stroke2_Corner0_Rounded as Send} from '@/components/icons/PaperPlane'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useMenuControl} from '@/components/Menu'
import type {RowMenuItem} from '@/components/seller-list/RowMenu'
import {useRemove} from '@/components/seller-list/useRemove'
import * as Toast from '@/components/Toast'
import {useOpenComposer} from '@/components/useOpenComposer'
import type {ScheduledPost} from '@/lib/api/mirvak/creator/plans'
import {canChange} from '@/lib/creator/plans'
import {
  useCreateScheduledPostMutation,
  useDeleteScheduledPostMutation,
  useUpdateScheduledPostMutation,
} from '@/state/queries/creator/plans'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {PlanMenu} from './PlanMenu'
import {PlanSheet} from './PlanSheet'

/** What can be done with planned posts, wherever they are shown. */
export function usePlanning(refetch: () => Promise<unknown>) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {openComposer} = useOpenComposer()
  const sheet = useDialogControl()
  const menu = useMenuControl()
  const [pressed, setPressed] = useState<ScheduledPost>()
  const [subject, setSubject] = useState<{post?: ScheduledPost; day?: string}>({})
  const create = useCreateScheduledPostMutation()
  const update = useUpdateScheduledPostMutation()
  const {mutateAsync} = useDeleteScheduledPostMutation()
  /** The post may have gone out meanwhile, or the answer got lost: the list shows how it stands. */
  const orLook = <Reply,>(change: Promise<Reply>) =>
    change.catch(error => {
      void refetch()
      throw error
    })
  const remove = useRemove(id => orLook(mutateAsync(id)))

  const open = (about: typeof subject) => {
    setSubject(about)
    sheet.open()
  }
  const postNow = ({id, text}: ScheduledPost) =>
    openComposer({
      text,
      logContext: 'Studio',
      // Else it would go out once more when its time comes.
      onPostSuccess: () =>
        void mutateAsync(id).catch(() =>
          Toast.show(t`The plan is still there. Delete it, or the post goes out again.`, {
            type: 'error',
          }),
        ),
    })

  const menuOf = (post: ScheduledPost): RowMenuItem[] => {
    const drop = () =>
      remove(post.id, {
        title: t`Delete this planned post?`,
        message: t`It will not go out, and its text is gone.`,
        done: t`The planned post is deleted`,
      })
    return [
      ...(canChange(post) ? [{label: t`Post now`, icon: Send, onPress: () => postNow(post)}] : []),
      {label: t`Delete`, icon: Trash, onPress: drop},
    ]
  }

  return {
    /** Plans a new one, for a day or for the next one that will do. */
    plan: (day?: string) => open({day}),
    pressOf(post: ScheduledPost) {
      if (canChange(post)) return {hint: t`Opens it to be changed`, open: () => open({post})}
      const at = post.status === 'published' ? parseAtUri(post.uri ?? undefined) : undefined
      if (!at) return undefined
      const {host: name, rkey} = at
      return {
        hint: t`Opens the post`,
        open: () => navigation.push('PostThread', {name, rkey}),
      }
    },
    hasMenu: (post: ScheduledPost) => canChange(post) || post.status === 'cancelled',
    openMenu(post: ScheduledPost) {
      setPressed(post)
      menu.open()
    },
    sheets: (
      <>
        <PlanMenu control={menu} items={pressed ? menuOf(pressed) : []} />
        <PlanSheet
          control={sheet}
          {...subject}
          onSave={input => {
            const id = subject.post?.id
            return orLook<unknown>(
              id ? update.mutateAsync({id, ...input}) : create.mutateAsync(input),
            )
          }}
        />
      </>
    ),
  }
}

export type Planning = ReturnType<typeof usePlanning>

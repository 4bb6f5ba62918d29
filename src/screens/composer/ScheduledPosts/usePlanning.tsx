import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {parseAtUri} from '@/atproto/ids/at-uri'
import {attempt} from '@/base/attempt'
import {useDialogControl} from '@/components/Dialog'
import {PaperPlane_Stroke2_Corner0_Rounded as Send} from '@/components/icons/PaperPlane'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useMenuControl} from '@/components/Menu'
import type {RowMenuItem} from '@/components/shop/seller-list/RowMenu'
import {useRemove} from '@/components/shop/seller-list/useRemove'
import type {PlanInput, ScheduledPost} from '@/lib/composer/api/plans'
import {canChange} from '@/lib/composer/plans'
import {isNetworkError} from '@/lib/errors/kinds'
import {enforceLen, isolated} from '@/lib/strings/text'
import {
  orOut,
  useDeleteScheduledPostMutation,
  useSureCreateScheduledPostMutation,
  useUpdateScheduledPostMutation,
} from '@/state/composer/queries/plans'
import {usePostNow} from '@/state/composer/usePostNow'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {isStanding} from '@/state/trade/queries/sure'
import {PlanMenu} from './PlanMenu'
import {PlanSheet} from './PlanSheet'

/** So much of a post tells which one it is. */
const FIRST_WORDS = 60

/** What can be done with planned posts, wherever they are shown. */
export function usePlanning(refetch: () => Promise<unknown>) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const sheet = useDialogControl()
  const menu = useMenuControl()
  const [pressed, setPressed] = useState<ScheduledPost>()
  const [subject, setSubject] = useState<{post?: ScheduledPost; day?: string}>({})
  const create = useSureCreateScheduledPostMutation()
  const update = useUpdateScheduledPostMutation()
  const {mutateAsync} = useDeleteScheduledPostMutation()
  /** The post may have gone out meanwhile, or the answer got lost: the list shows how it stands. */
  const orLook = <Reply,>(change: Promise<Reply>) =>
    change.catch(error => {
      void refetch()
      throw error
    })
  const remove = useRemove(id => orLook(mutateAsync(id)))
  const postNow = usePostNow(orLook)

  const open = (about: typeof subject) => {
    create.beginAnew()
    setSubject(about)
    sheet.open()
  }
  const save = async (input: PlanInput) => {
    const id = subject.post?.id
    await attempt(
      () =>
        orLook<unknown>(id ? orOut(update.mutateAsync({id, ...input})) : create.mutateAsync(input)),
      error => {
        if (isStanding(error)) setSubject({})
        if (!id && isNetworkError(error)) {
          throw new Error(
            t`No answer came. The post may be in your list already: look there before you change it here.`,
          )
        }
        throw error
      },
    )
  }

  const menuOf = (post: ScheduledPost): RowMenuItem[] => {
    const text = post.text.replace(/\s+/g, ' ').trim()
    const words = isolated(enforceLen(text, FIRST_WORDS, true))
    const drop = () =>
      remove(post.id, {
        title: t`Delete this planned post?`,
        message: text
          ? t`“${words}” will not go out, and its text is gone.`
          : t`It will not go out, and its text is gone.`,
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
      if (canChange(post)) return {hint: t`Opens it to change it`, open: () => open({post})}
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
        <PlanSheet control={sheet} {...subject} onSave={save} />
      </>
    ),
  }
}

export type Planning = ReturnType<typeof usePlanning>

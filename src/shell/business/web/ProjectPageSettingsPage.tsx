import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {ArticleIcon} from '@/components/icons/ArticleIcon'
import {CancelIcon} from '@/components/icons/CancelIcon'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {SheetEditor, SheetField, SheetGroup, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {type PageContent, renamePage, unpublishPage} from '@/lib/business/api/pages'
import {LONGEST_PAGE_TITLE} from '@/lib/business/limits'
import {isolated} from '@/lib/strings/text'
import {PlusHead} from '@/shell/bottom-bar/plus/kit'
import type {PlusPageProps} from '@/shell/bottom-bar/plus/PlusPage'
import {useLeave, Waiting} from '@/shell/bottom-bar/plus/pieces'
import {
  pageAddress,
  pageQueryOptions,
  useDeletePageMutation,
  usePageMutation,
} from '@/state/business/queries/pages'
import {useOpenState} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {closePlusSheet} from '@/state/shell/plus-sheet/plus-store'
import {useGo} from '../go'
import {DANGER_TINT} from '../remove'
import {useWhyNot} from './why-not'

/** A web page's name, and the ways to take it off the web. */
export function ProjectPageSettingsPage({route, isTop, back, onGone}: PlusPageProps) {
  const {t} = useLingui()
  const {id, pageId} = route as Extract<typeof route, {name: 'project-page-settings'}>
  const {data: page, error, refetch} = useQuery(pageQueryOptions(pageId))
  if (page) return <Settings page={page} projectId={id} isTop={isTop} back={back} onGone={onGone} />
  return (
    <SheetScroll>
      <PlusHead title={t`Page settings`} />
      <Waiting error={error} retry={() => void refetch()} />
    </SheetScroll>
  )
}

interface Props extends Pick<PlusPageProps, 'isTop' | 'back' | 'onGone'> {
  page: PageContent
  projectId: string
}

function Settings({page, projectId, isTop, back, onGone}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const whyNot = useWhyNot()
  const {isBusy, once} = useOnce()
  const go = useGo()
  const leave = useLeave({isTop, back})
  const which = {projectId, pageId: page.id}
  const {mutateAsync: rename, isPending: isRenaming} = usePageMutation<string>(which, renamePage)
  const {mutateAsync: takeOff} = usePageMutation(which, unpublishPage)
  const {mutateAsync: remove} = useDeletePageMutation(which)
  const [title, setTitle] = useOpenState(`name of page ${page.id}`, page.title)
  // The page itself is read anew later.
  const [savedTitle, setSavedTitle] = useState(page.title)
  const address = page.published && page.url ? isolated(pageAddress(page.url)) : ''
  const isHome = !page.slug

  const run = async (change: () => Promise<unknown>, done: string, failed: string) => {
    try {
      await change()
      Toast.show(done, {type: 'success'})
      return true
    } catch (error) {
      Toast.showError(error, whyNot(error, failed))
      return false
    }
  }
  const save = async () => {
    const name = title.trim()
    const failed = t`The name was not saved. Please try again.`
    if (await run(() => rename(name), t`Saved`, failed)) setSavedTitle(name)
  }

  const askOff = async () => {
    const answer = await showNotice({
      title: t`Take this page offline?`,
      body: [
        t`Nobody will find it at ${address} any more.`,
        t`Links to it lead nowhere until you publish it again.`,
      ],
      actions: [
        {key: 'off', label: t`Take it offline`, tone: 'strong'},
        {key: 'keep', label: t`Keep it`},
      ],
    })
    if (answer !== 'off') return
    await run(
      () => takeOff(),
      t`The page is offline`,
      t`The page is still online. Please try again.`,
    )
  }
  const askDelete = async () => {
    const name = isolated(page.title || t`Page`)
    const answer = await showNotice({
      title: t`Delete this page?`,
      body: [
        t`${name} will be gone, with everything on it.`,
        address ? t`Nobody will find it at ${address} any more.` : t`This can’t be undone.`,
      ],
      actions: [
        {key: 'delete', label: t`Delete`, tone: 'strong'},
        {key: 'keep', label: t`Keep it`},
      ],
    })
    if (answer !== 'delete') return
    const failed = t`The page was not deleted. Please try again.`
    if (!(await run(() => remove(), t`The page is deleted`, failed))) return
    leave(() => {
      closePlusSheet()
      onGone?.(2)
    })
  }
  const press = (act: () => Promise<unknown>) => () => {
    haptic('Light')
    once(act)
  }
  return (
    <SheetEditor
      title={t`Page settings`}
      testID="pageSave"
      dirty={title.trim() !== savedTitle}
      waits
      saving={isRenaming}
      onSave={() => once(save)}
    >
      <SheetField
        testID="pageTitle"
        label={t`Name of the page`}
        hint={t`Appears at its top and in lists`}
        maxLength={LONGEST_PAGE_TITLE}
        value={title}
        onChangeText={setTitle}
      />
      {isHome ? (
        <SheetGroup>
          <SheetRow
            testID="pageSections"
            icon={ArticleIcon}
            label={t`What is on it`}
            note={t`Add, move and change its sections`}
            hint={t`Opens the editor of the page`}
            onPress={() => go('StorefrontBuilder', {projectId})}
          />
        </SheetGroup>
      ) : (
        <SheetGroup>
          {page.published && (
            <SheetRow
              testID="pageOff"
              icon={CancelIcon}
              label={t`Take offline`}
              hint={t`Asks you once more first`}
              chevron={false}
              disabled={isBusy}
              onPress={press(askOff)}
            />
          )}
          <SheetRow
            testID="pageDelete"
            icon={Trash}
            tint={DANGER_TINT}
            label={t`Delete this page`}
            hint={t`Asks you once more before it goes`}
            chevron={false}
            disabled={isBusy}
            onPress={press(askDelete)}
          />
        </SheetGroup>
      )}
    </SheetEditor>
  )
}

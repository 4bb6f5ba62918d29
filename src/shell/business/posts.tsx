import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useOnce} from '@/base/useOnce'
import {useWhyNot} from '@/components/business/why-not'
import {ArticleIcon} from '@/components/icons/ArticleIcon'
import {SheetGroup, SheetRow} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import * as Toast from '@/components/Toast'
import type {Project} from '@/lib/business/api/projects'
import {sitePostsUrl} from '@/lib/business/posts-site'
import {secureUrl} from '@/lib/links/urls'
import {isolated} from '@/lib/strings/text'
import {logger} from '@/logger'
import {homePageOf, pageAddress, pagesQueryOptions} from '@/state/business/queries/pages'
import {usePostsHereMutation, usePostsSiteQuery} from '@/state/business/queries/projects'
import {useHaptics} from '@/state/preferences/useHaptics'

/** Whether the project's site shows the account's posts, as the backend knows it. */
function useIsPostsSite(projectId: string, project?: Project) {
  const {data: site} = usePostsSiteQuery()
  return site ? site.id === projectId : project?.settings.postsOnWeb === true
}

/** The switch that shows the account's posts on this project's site. */
export function usePostsHere(projectId: string, project?: Project) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const queryClient = useQueryClient()
  const whyNot = useWhyNot()
  const lookup = useOnce()
  const change = usePostsHereMutation(projectId)
  const here = useIsPostsSite(projectId, project)
  const shown = change.isPending ? change.variables : here
  const busy = change.isPending || lookup.isBusy

  const address = async () => {
    if (project?.publicUrl) return pageAddress(sitePostsUrl(project)!)
    try {
      const {pages} = await queryClient.fetchQuery(pagesQueryOptions(projectId))
      const home = homePageOf(pages)
      return home?.url && pageAddress(sitePostsUrl({publicUrl: home.url})!)
    } catch (error) {
      const safeMessage = error instanceof Error ? error.message : String(error)
      logger.warn('Project sheet: its address did not load', {safeMessage})
    }
  }
  const isWanted = async () => {
    const where = await address()
    if (!where) {
      Toast.show(t`No address was found for your posts. Please try again.`, {type: 'error'})
      return false
    }
    const answer = await showNotice({
      title: t`Show your posts on this site?`,
      body: [
        isolated(where),
        t`Everybody on the web can read what you post there, even without the app.`,
        t`You can keep individual posts off it in their menu, and turn all of it off here.`,
      ],
      actions: [
        {key: 'on', label: t`Show my posts`, tone: 'strong'},
        {key: 'not', label: t`Not now`},
      ],
    })
    return answer === 'on'
  }
  const save = (on: boolean) =>
    change.mutateAsync(on).then(
      () =>
        Toast.show(on ? t`Your posts are on this site now` : t`Your posts are off this site`, {
          type: 'success',
        }),
      error =>
        Toast.showError(error, whyNot(error, t`The change did not go through. Please try again.`)),
    )
  const turn = (on: boolean) => {
    if (busy) return
    haptic('Light')
    const isFirst = on && !project?.settings.postsOnWebSince
    lookup.once(async () => {
      if (!isFirst || (await isWanted())) await save(on)
    })
  }
  return {here, shown, busy, turn}
}

/** Where on the web the posts stand. */
export function PostsAddress({id, project}: {id: string; project: Project}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const openLink = useOpenLink()
  const isHere = useIsPostsSite(id, project)
  const address = secureUrl(sitePostsUrl(project) ?? undefined)
  if (!isHere || !address) return null
  return (
    <SheetGroup>
      <SheetRow
        testID="projectPostsPage"
        icon={ArticleIcon}
        label={t`Your posts on the web`}
        note={pageAddress(address)}
        hint={t`Opens the page with your posts`}
        onPress={() => {
          haptic('Light')
          void openLink(address)
        }}
      />
    </SheetGroup>
  )
}

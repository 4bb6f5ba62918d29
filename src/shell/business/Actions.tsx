/*
 * Draws the pills that open and share what others see of a project. Everything turns on whether
 * the project has a usable public address: with one, View opens the site and Share appears;
 * without one, View looks up a page and pushes it onto the sheet.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useOnce} from '@/base/useOnce'
import {GlobeIcon} from '@/components/icons/GlobeIcon'
import {ShareRIcon} from '@/components/icons/ShareRIcon'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import * as Toast from '@/components/Toast'
import type {Project} from '@/lib/business/api/projects'
import {secureUrl} from '@/lib/links/urls'
import {logger} from '@/logger'
import {useShareBusiness} from '@/screens/business/NewProject/useShareBusiness'
import {homePageOf, pagesQueryOptions} from '@/state/business/queries/pages'
import {useHaptics} from '@/state/preferences/useHaptics'
import {Abreast, ActionPill} from '../bottom-bar/plus/kit'
import type {PlusPageProps} from '../bottom-bar/plus/PlusPage'

interface Props extends Pick<PlusPageProps, 'push'> {
  id: string
  project: Project
}

/** The ways to what others see of a project. */
export function Actions({id, project, push}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const openLink = useOpenLink()
  const queryClient = useQueryClient()
  const {once} = useOnce()
  const address = secureUrl(project.publicUrl)
  const share = useShareBusiness(project)

  // Handles its own failures, so the promise that `once` gets doesn't reject.
  const showPage = async () => {
    try {
      // `fetchQuery` answers from the cache while that is fresh, and otherwise asks and throws on
      // failure.
      const {pages} = await queryClient.fetchQuery(pagesQueryOptions(id))
      // The home page comes first, then the first of the list. An empty list leaves undefined,
      // which gets a message and not a push.
      const page = homePageOf(pages) ?? pages[0]
      if (page) push({name: 'project-page', id, pageId: page.id})
      else Toast.show(t`This project has no page yet`, {type: 'error'})
    } catch (error) {
      // Anything can be thrown, so a value that isn't an `Error` is turned into text for the log.
      const safeMessage = error instanceof Error ? error.message : String(error)
      logger.warn('Project sheet: its page did not open', {safeMessage})
      Toast.showError(error, t`The page did not open. Please try again.`)
    }
  }
  return (
    <Abreast wraps>
      <ActionPill
        testID="projectView"
        icon={address ? GlobeIcon : StorefrontIcon}
        label={t`View`}
        hint={address ? t`Opens its site` : t`Opens its page`}
        onPress={() => {
          haptic('Light')
          // Only the lookup goes through `once`: it has to wait for an answer before it pushes,
          // and a second press meanwhile could push the page twice.
          if (address) void openLink(address)
          else once(showPage)
        }}
      />
      {address && (
        <ActionPill
          testID="projectShare"
          icon={ShareRIcon}
          label={t`Share`}
          hint={t`Sends its address to somebody`}
          onPress={() => {
            haptic('Light')
            share?.()
          }}
        />
      )}
    </Abreast>
  )
}

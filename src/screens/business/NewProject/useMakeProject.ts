/*
 * Turns a draft into a business, with going as the shared mark that an attempt is under way. The
 * attempt awaits the creation, forgets the kept draft, and then either leaves the result in going
 * for the open wizard or clears the mark and tells the outcome in a toast. After the await it says
 * nothing if another account has taken over. The project is returned only on the path with the
 * toast; the other paths give undefined.
 */
import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {Project} from '@/lib/business/api/projects'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import {dropBusinessDraft} from '@/state/business/business'
import {forgetDraft} from '@/state/business/drafts/kept'
import {going} from '@/state/business/make/going'
import {useCreateProjectFromDraft, useRetryProjectSetup} from '@/state/business/make/make'
import {useHaptics} from '@/state/preferences/useHaptics'
import {currentAccount} from '@/state/session/current-account'
import {isPlusSheetOpen, plusEntries} from '@/state/shell/plus-sheet/plus-store'
import {offerRetry} from './offer-retry'

/**
 * Looks at the last entry alone: a wizard with another page on top of it does not count as open.
 */
const isWizardOpen = () => isPlusSheetOpen() && plusEntries().at(-1)?.route.name === 'new-project'

const isLimit = (error: unknown) =>
  error instanceof MirvakApiError && error.code === 'PROJECT_LIMIT_REACHED'

/** Makes the business, and gives it. Whoever closes the sheet meanwhile hears of it all the same. */
export function useMakeProject() {
  const {t, i18n} = useLingui()
  const haptic = useHaptics()
  const {mutateAsync: create} = useCreateProjectFromDraft()
  const retry = useRetryProjectSetup()
  return async (draft: ProjectDraft): Promise<Project | undefined> => {
    // This also holds after a success that left its result in going, until something clears it.
    if (going.get()) return
    haptic('Light')
    // The account can change during the await, so the did is remembered now and compared
    // afterwards.
    const owner = currentAccount.get()?.did
    const isOwner = () => currentAccount.get()?.did === owner
    // A fresh object, so that the catch can tell by identity whether going still holds this very
    // attempt and not a later one.
    const mine = {draft}
    going.set(mine)
    try {
      const made = await create(draft)
      if (!isOwner()) return
      // The answers are dropped only once the business exists. A failed creation throws before
      // this, which is why the error message can say that they are still here.
      forgetDraft(draft.kind)
      dropBusinessDraft(draft)
      if (isWizardOpen()) {
        going.set({draft, made})
        return
      }
      going.set(null)
      // The order matters: a refusal for age is told first, even if parts of the setup failed as
      // well.
      if (made.ageRefusal === 'young')
        Toast.show(t`Selling is for people aged 18 and over.`, {type: 'warning'})
      else if (made.failed.length) void offerRetry(made, draft, i18n, retry)
      else Toast.show(t`${made.project.title} is ready`, {type: 'success'})
      return made.project
    } catch (error) {
      if (going.get() === mine) going.set(null)
      if (!isOwner()) return
      Toast.showError(
        error,
        isLimit(error)
          ? t`You have as many businesses as one account can have. Delete one, and there is room again.`
          : t`It could not be made. Your answers are still here: please try again.`,
      )
    }
  }
}

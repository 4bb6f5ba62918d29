import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import type {MadeProject, useRetryProjectSetup} from '@/state/business/make/make'

/** The business stands, but a part of it is missing: asks whether to try that again. */
export async function offerRetry(
  made: MadeProject,
  draft: ProjectDraft,
  i18n: I18n,
  retry: Pick<ReturnType<typeof useRetryProjectSetup>, 'mutateAsync'>,
): Promise<void> {
  const name = made.project.title || draft.name.trim()
  const answer = await showNotice({
    title: i18n._(msg`${name} is set up, but not complete`),
    body: [
      i18n._(msg`A part of it could not be set up.`),
      i18n._(msg`Try again now, or finish it later in the business itself.`),
    ],
    actions: [
      {key: 'retry', label: i18n._(msg`Try again`), tone: 'strong'},
      {key: 'later', label: i18n._(msg`Later`)},
    ],
  })
  if (answer !== 'retry') return
  try {
    const again = await retry.mutateAsync({made, draft})
    if (again.failed.length) return offerRetry(again, draft, i18n, retry)
    Toast.show(i18n._(msg`${name} is complete`), {type: 'success'})
  } catch (error) {
    Toast.showError(error, i18n._(RETRY_FAILED))
  }
}

/** When not even the try could be made. */
export const RETRY_FAILED = msg`That did not work. Please try again in a moment.`

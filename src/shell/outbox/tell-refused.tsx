import {Trans, useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import type {PostJob} from '@/state/composer/post-job'
import {editUnsent} from '@/state/composer/unsent'
import {isSameJob} from '@/state/outbox/jobs'
import {unsentOf} from '@/state/outbox/outbox'

/** Says that a post did not go out, and leads back to its words. The row where it waits says why. */
export const tellRefused = (did: string, job: PostJob) =>
  Toast.show(<Refused did={did} job={job} />, {type: 'error', duration: 8000})

function Refused({did, job}: {did: string; job: PostJob}) {
  const {t} = useLingui()
  const open = () => {
    const item = unsentOf(did, 'post').find(other => isSameJob(other.job, job))
    if (item) editUnsent(did, item)
  }
  return (
    <Toast.Outer>
      <Toast.Icon />
      <Toast.Text>
        <Trans>What you wrote did not go out</Trans>
      </Toast.Text>
      <Toast.Action label={t`Open what you wrote`} onPress={open}>
        <Trans>Open</Trans>
      </Toast.Action>
    </Toast.Outer>
  )
}

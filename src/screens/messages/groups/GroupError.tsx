import {useLingui} from '@lingui/react/macro'
import {Group3_Stroke2_Corner0_Rounded as Group} from '@/components/icons/Group3'
import {Error as LoadError} from '@/components/List/Error'
import {isGone} from '@/state/messages/queries/group'

/** Stands in a group's place. Whoever is in it no more has nothing to try again. */
export function GroupError({error, onRetry}: {error: unknown; onRetry: () => void}) {
  const {t} = useLingui()
  if (!isGone(error))
    return <LoadError title={t`This group could not be opened`} onRetry={onRetry} />
  return (
    <LoadError
      icon={Group}
      title={t`You are not in this group`}
      message={t`Only its members can read what is said there. An admin can add you.`}
    />
  )
}

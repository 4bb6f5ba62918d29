/*
 * Opens the edit sheet and decides what stands in it. With a whole profile that is the form; with
 * a partial one it is Waiting, which shows a loader, or an error with a way to try again. The
 * change from one to the other comes through the profile prop.
 */
import {useLingui} from '@lingui/react/macro'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {DialogControl} from '@/components/Dialog'
import {EditBody, EditSheet} from '@/components/edit-sheet/EditSheet'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {isWhole, useProfileQuery} from '@/state/people/queries/profile/query'
import {EditProfileForm} from './EditProfileForm'

interface FormProps {
  profile: ProfileViewDetailed
  /** After a save. */
  onUpdate?: () => void
}

/** The user's own name, words and pictures. */
export const EditProfileDialog = ({control, ...rest}: FormProps & {control: DialogControl}) => (
  <EditSheet control={control} testID="editProfileModal">
    {isWhole(rest.profile) ? <EditProfileForm {...rest} /> : <Waiting did={rest.profile.did} />}
  </EditSheet>
)

/** A form that begins without what the profile says would save it empty. */
function Waiting({did}: {did: string}) {
  const {t} = useLingui()
  // Only the error and the retry are used here. The loaded profile is not handed to the form; that
  // appears when the owner of the dialog passes a whole one down.
  const {error, refetch} = useProfileQuery({did})
  // Keeps the title and frame of the sheet while saving is shut, so onSave has nothing to do.
  return (
    <EditBody title={t`Edit profile`} canSave={false} isSaving={false} onSave={() => {}}>
      {error ? (
        <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
      ) : (
        <Loader size="xl" style={[a.self_center, a.my_2xl]} />
      )}
    </EditBody>
  )
}

import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {DialogControl} from '@/components/Dialog'
import {EditSheet} from '@/components/edit-sheet/EditSheet'
import {EditProfileForm} from './EditProfileForm'

interface Props {
  profile: ProfileViewDetailed
  control: DialogControl
  /** After a save. */
  onUpdate?: () => void
}

/** The user's own name, words and pictures. */
export const EditProfileDialog = ({control, ...rest}: Props) => (
  <EditSheet control={control} testID="editProfileModal">
    {form => <EditProfileForm {...form} {...rest} />}
  </EditSheet>
)

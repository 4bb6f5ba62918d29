import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ImageToUpload} from '@/state/people/queries/profile/upload-image'

/** Of the pictures: a new one, null in the place of one that goes, nothing where it stays. */
export interface ProfileForm {
  displayName: string
  description: string
  avatar?: ImageToUpload | null
  banner?: ImageToUpload | null
}

const isSame = (typed: string, saved = '') => typed.trim() === saved.trim()

export const isChanged = (form: ProfileForm, profile: ProfileViewDetailed) =>
  !isSame(form.displayName, profile.displayName) ||
  !isSame(form.description, profile.description) ||
  form.avatar !== undefined ||
  form.banner !== undefined

import type {Profile, ProfileViewDetailed} from '@/atproto/lexicon/actor'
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

/** The texts to save. One that was not touched stays as it is stored by now: another phone may have changed it. */
export function textsOf(form: ProfileForm, begun: ProfileViewDetailed, stored: Partial<Profile>) {
  const textOf = (field: 'displayName' | 'description') =>
    isSame(form[field], begun[field]) ? stored[field] : form[field].trim()
  return {displayName: textOf('displayName'), description: textOf('description')}
}

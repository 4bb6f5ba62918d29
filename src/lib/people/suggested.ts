import type {ProfileView, ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {isNonArabicProfile} from '@/lib/strings/arabic-script'

export type Person = ProfileView | ProfileViewDetailed

/** Compares interests: those of the list come first, in its order; the others stay as they are. */
export function boostInterests(boosted: readonly string[] = []) {
  const place = (interest: string) => {
    const index = boosted.indexOf(interest)
    return index < 0 ? boosted.length : index
  }
  return (a: string, b: string) => place(a) - place(b)
}

/** Everybody of the lists once, without those whom the reader can't read or has chosen not to see. */
export function chooseSuggested(
  lists: readonly (readonly Person[])[],
  moderationOpts: ModerationOpts | undefined,
): Person[] {
  if (!moderationOpts) return []
  const seen = new Set<string>()
  return lists.flat().filter(profile => {
    if (seen.has(profile.did) || isNonArabicProfile(profile)) return false
    seen.add(profile.did)
    return !moderateProfile(profile, moderationOpts).ui('profileList').filter
  })
}

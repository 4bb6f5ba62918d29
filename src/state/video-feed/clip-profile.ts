import type {ProfileViewBasic} from '@/atproto/lexicon/actor'

type Opener = (author: ProfileViewBasic) => void
let opener: Opener | null = null

/** Who shows the profile of a clip's author in a way of its own says so; null takes it back. */
export function setClipProfileOpener(next: Opener | null) {
  opener = next
}

export const hasClipProfileOpener = () => opener !== null

/** False when nobody has one: the caller opens the profile itself. */
export function openClipProfile(target: ProfileViewBasic): boolean {
  opener?.(target)
  return opener !== null
}

import type {ProfileViewBasic} from '@/atproto/lexicon/actor'

type Opener = (author: ProfileViewBasic) => void

let current: Opener | null = null

/** For hosts that show profiles beside the clip. The last one counts; null leaves them to the screens. */
export function setClipProfileOpener(opener: Opener | null) {
  current = opener
}

export const hasClipProfileOpener = () => current !== null

/** Tells whether somebody has opened it. */
export function openClipProfile(author: ProfileViewBasic): boolean {
  current?.(author)
  return hasClipProfileOpener()
}

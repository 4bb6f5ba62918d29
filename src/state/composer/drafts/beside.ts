import {anything, row, text} from '@/atproto/lexicon/read'
import type {ComposerListing} from '@/lib/composer/listing/listing'
import {readComposerListing} from '@/lib/composer/listing/listing'
import type {ComposerOpts} from '@/state/composer/composer'
import {account} from '@/storage'

type Sound = Pick<
  ComposerOpts,
  'soundId' | 'soundTitle' | 'soundAudioUrl' | 'soundTrimStartMs' | 'soundTrimEndMs'
>

/** What belongs to a post that is being written and has no place in its draft's record. */
export interface BesideDraft {
  title?: string
  listing?: ComposerListing
  sound?: Sound
}

const readBesideDraft = row<BesideDraft>({
  title: text,
  listing: readComposerListing,
  sound: anything,
})

const pathOf = (did: string, draftId: string) => [did, `draft/${draftId}`]

/** What a draft can't hold stays on this phone, under the account and the draft, and goes with it. */
export function keepBeside(did: string, draftId: string, beside: BesideDraft = {}) {
  const isEmpty = Object.values(beside).every(value => value === undefined)
  account.set(pathOf(did, draftId), isEmpty ? undefined : beside)
}

export const readBeside = (did: string, draftId: string): BesideDraft =>
  account.get(pathOf(did, draftId), readBesideDraft) ?? {}

export function soundOf(options: ComposerOpts = {}): Sound | undefined {
  const {soundId, soundTitle, soundAudioUrl, soundTrimStartMs, soundTrimEndMs} = options
  if (soundId === undefined) return
  return {soundId, soundTitle, soundAudioUrl, soundTrimStartMs, soundTrimEndMs}
}

/** The text without the title that it begins with; nothing when it was changed elsewhere since. */
export function textBelow(title: string, text: string): string | undefined {
  if (text === title) return ''
  return text.startsWith(`${title}\n`) ? text.slice(title.length + 1) : undefined
}

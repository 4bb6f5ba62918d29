import {isRecord, someText} from '@/base/values'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import type {Wire} from '@/lib/api/mirvak/wire'

export interface BuildWish {
  taste: string
  /** The colour from which the look grows. */
  seed: string
  instruction?: string
  requestKey?: string
}

const MOST_MS = 90_000

/** Has the assistant make a whole web store. `readBuilt` reads the reply. */
export const buildStorefront = ({instruction, ...wish}: BuildWish) => {
  const words = instruction?.trim()
  const body = words ? {...wish, instruction: words} : wish
  return getMirvakApiClient().postLong('/api/v1/ai/build-storefront', body, MOST_MS)
}

interface BuiltStorefront {
  themeId: string
  storeHandle?: string
  sectionTypes: string[]
  previewUrl?: string
}

/** The fields stand in `data`, or in the reply itself. */
export function readBuilt(reply: unknown): BuiltStorefront {
  const outer: Wire = isRecord(reply) ? reply : {}
  const fields = isRecord(outer.data) ? outer.data : outer
  const error = outer.error ?? fields.error
  const themeId = someText(fields.themeId)
  if (error || !themeId) throw new Error((isRecord(error) && someText(error.message)) || 'no theme')
  const types = Array.isArray(fields.sectionTypes) ? fields.sectionTypes : []
  return {
    themeId,
    storeHandle: someText(fields.storeHandle),
    sectionTypes: types.flatMap(type => someText(type) ?? []),
    previewUrl: someText(fields.previewUrl),
  }
}

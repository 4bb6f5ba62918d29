import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {isRecord, type Wire} from '@/lib/api/mirvak/wire'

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

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined)

/** The fields stand in `data`, or in the reply itself. */
export function readBuilt(reply: unknown): BuiltStorefront {
  const outer: Wire = isRecord(reply) ? reply : {}
  const fields = isRecord(outer.data) ? outer.data : outer
  const error = outer.error ?? fields.error
  const themeId = textOf(fields.themeId)
  if (error || !themeId) throw new Error((isRecord(error) && textOf(error.message)) || 'no theme')
  const types = Array.isArray(fields.sectionTypes) ? fields.sectionTypes : []
  return {
    themeId,
    storeHandle: textOf(fields.storeHandle),
    sectionTypes: types.flatMap(type => textOf(type) ?? []),
    previewUrl: textOf(fields.previewUrl),
  }
}

import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

/** Where sales come from, with the colour that each has everywhere. */
const SOURCES: Record<string, {label: MessageDescriptor; color: string} | undefined> = {
  post: {label: msg`Posts`, color: '#0560FF'},
  story: {label: msg`Stories`, color: '#F59E0B'},
  live: {label: msg`Live shows`, color: '#EF4444'},
  affiliate: {label: msg`Recommendations`, color: '#8B5CF6'},
  storefront: {label: msg`Storefront`, color: '#10B981'},
  direct: {label: msg`Direct visits`, color: '#6B7280'},
}

const sourceOf = (kind: string) => (Object.hasOwn(SOURCES, kind) ? SOURCES[kind] : undefined)

/** A kind that nobody knows here is shown as it is. */
export const sourceLabel = (kind: string, translate: (label: MessageDescriptor) => string) => {
  const source = sourceOf(kind)
  return source ? translate(source.label) : kind
}

export const sourceColor = (kind: string) => sourceOf(kind)?.color

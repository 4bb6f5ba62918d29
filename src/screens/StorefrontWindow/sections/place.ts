import type {Section} from '@/lib/storefront/kinds'

/** A section as it stood on the page when somebody opened it. */
export interface OpenSection {
  index: number
  section: Section
}

/** Where it stands by now: the page may have been changed elsewhere. -1 when it is gone. */
export function placeOf(sections: readonly Section[], {index, section}: OpenSection): number {
  const text = JSON.stringify(section)
  const isIt = (other: Section | undefined) => JSON.stringify(other) === text
  if (isIt(sections[index])) return index
  const moved = sections.findIndex(isIt)
  if (moved >= 0) return moved
  return sections[index]?.type === section.type ? index : -1
}

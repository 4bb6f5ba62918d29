import type {Section} from '@/lib/web-store/kinds'

/** A section as it stood on the page when somebody opened it. */
export interface OpenSection {
  index: number
  section: Section
  /** What it was to become, when nobody knows whether it has. */
  sent?: Section
  /** Nothing else may be taken for it. */
  exact?: boolean
}

/** Where it stands by now: the page may have been changed elsewhere. -1 when it is gone. */
export function placeOf(sections: readonly Section[], open: OpenSection): number {
  const {index, section, sent, exact} = open
  // Hiding it changes nothing of what it says.
  const textOf = (one?: Section) => one && JSON.stringify([one.type, one.settings, one.blocks])
  const text = textOf(section)
  const isIt = (other?: Section) => textOf(other) === text
  const there = sections[index]
  if (isIt(there) || (there && sent && textOf(there) === textOf(sent))) return index
  const moved = sections.findIndex(isIt)
  if (moved >= 0) return moved
  return !exact && there?.type === section.type ? index : -1
}

/** Makes something else of one section, or nothing. */
export interface Change {
  open: OpenSection
  next: (section: Section) => Section[]
}

/** The others stay as they are by now. */
export function withChange(sections: Section[], {open, next}: Change): Section[] {
  const at = placeOf(sections, open)
  return at < 0 ? sections : sections.toSpliced(at, 1, ...next(sections[at]))
}

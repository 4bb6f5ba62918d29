import type {DayPart} from './DayParts'
import type {TodayLine} from './parts'

/** So many lines of one kind tell enough of a day. */
export const MOST_LINES = 5

/** The lines that each section was last drawn with, by its key. */
export type KnownLines = Map<string, ReadonlySet<string>>

const idsOf = (lines: readonly TodayLine[]) => new Set(lines.map(({id}) => id))

/**
 * A line that comes while the page is seen would push all that stands below its section. So it stands last, under
 * the section's title again, unless the section is the last one, or shows no more than it did.
 */
export function lateLinesLast(parts: readonly DayPart[], known: KnownLines): DayPart[] {
  const late: DayPart[] = []
  const told = parts.map((part): DayPart => {
    const {key, section} = part
    if (!section) return part
    const before = known.get(key) ?? idsOf(section.lines)
    const lines = section.lines.filter(({id}) => before.has(id))
    const others = section.lines.filter(({id}) => !before.has(id))
    const isLast = part === parts.at(-1) && !late.length
    if (isLast || before.size > MOST_LINES) lines.push(...others)
    else if (others.length) {
      const testID = `${section.testID}Late`
      late.push({...part, key: `${key}Late`, section: {...section, testID, lines: others}})
    }
    known.set(key, idsOf(lines))
    // The same as ever: nothing is drawn for it.
    return others.length ? {...part, section: {...section, lines}} : part
  })
  return [...told, ...late]
}

/** How the prompt was drawn, for those who look for texts that are cut. */
export interface PromptReport {
  text: string
  /** The text's width at the smallest size, or null while it is not measured. */
  floorW: number | null
  room: number
  /** The lines that it was given. */
  lines: 1 | 2
  /** The lines that the phone drew. */
  drawn: number | null
}

let last: PromptReport | null = null

export function notePromptDrawn(report: PromptReport) {
  last = report
}

export const promptDrawn = () => last

const points = (width: number) => width.toFixed(1)

export function promptProblems(report: PromptReport | null): string[] {
  if (!report) return []
  const {text, floorW, room, lines, drawn} = report
  const problems: string[] = []
  if (floorW === null) {
    problems.push(`the prompt «${text}» was not yet measured (its probe), so not its lines`)
  } else if (lines === 1 && floorW > room) {
    problems.push(
      `the prompt «${text}» is cut: one line, ${points(floorW)} pt at the floor in a room of ${points(room)}`,
    )
  } else if (lines === 2 && floorW > 2 * room) {
    problems.push(
      `the prompt «${text}» is cut: ${points(floorW)} pt at the floor, more than two lines of ${points(room)}`,
    )
  }
  if (drawn !== null && drawn < lines) {
    problems.push(`the prompt «${text}» is cut: given ${lines} lines, the phone drew ${drawn}`)
  }
  return problems
}

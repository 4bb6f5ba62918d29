/** How each evening began; they come around again. */
const WEATHER = [
  'Rain from the west. Seven people and a dog.',
  'No rain, so only four came. The dog came, too.',
  'The ferry was late, and so was everybody on it.',
  'Somebody brought oranges. We read around the peel.',
  'The lamp over the door gave up. We moved closer to the stove.',
  'Wind. The shutters read along.',
  'Two new faces, both wet.',
  'The power went at nine. Whoever knew a page by heart went on.',
  'A child fell asleep on the atlases, and was left there.',
  'It rained so hard that nobody could leave, which suited the book.',
]

type ReadAloud = {title: string; lines: string[]}

/** A book of so many lines: short texts, read aloud again and again, each evening from another one on. */
export function longEvening(texts: ReadAloud[], count: number): string[] {
  const lines: string[] = []
  for (let evening = 0; lines.length < count; evening++) {
    lines.push(`## Evening ${evening + 1}`, WEATHER[evening % WEATHER.length])
    const first = (evening * 4) % texts.length
    for (const {title, lines: read} of [...texts.slice(first), ...texts.slice(0, first)]) {
      lines.push(`### ${title}`, ...read)
    }
  }
  return lines.slice(0, count)
}

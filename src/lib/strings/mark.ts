/**
 * A text around the first place where something typed stands in it, whatever the case. A letter can have
 * another length in lower case: what is found is told in the letters that the text has.
 */
export function markIn(
  text: string,
  typed: string,
  locale?: string,
): [before: string, found: string, after: string] {
  const sought = typed.toLocaleLowerCase(locale)
  if (!sought) return [text, '', '']
  let lower = ''
  const ends: number[] = []
  let end = 0
  for (const letter of text) {
    end += letter.length
    const small = letter.toLocaleLowerCase(locale)
    for (let unit = 0; unit < small.length; unit++) ends.push(end)
    lower += small
  }
  const at = lower.indexOf(sought)
  if (at < 0) return [text, '', '']
  const from = ends.findLast(one => one < ends[at]!) ?? 0
  const to = ends[at + sought.length - 1]!
  return [text.slice(0, from), text.slice(from, to), text.slice(to)]
}

/** How much of a message may stand before what was found, so that a row still shows it. */
const BEFORE = 30

/** Without capitals and marks, and where each letter stood in the text. */
function plain(text: string): {letters: string; places: number[]} {
  let letters = ''
  const places: number[] = []
  let at = 0
  for (const sign of text) {
    const bare = sign.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()
    letters += bare
    for (let index = 0; index < bare.length; index++) places.push(at)
    at += sign.length
  }
  places.push(at)
  return {letters, places}
}

/** A message in parts: what stands before the words that were looked for, they themselves, and the rest. */
export function snippetOf(text: string, query: string): [string, string, string] {
  const line = text.replace(/\s+/g, ' ').trim()
  const wanted = plain(query.replace(/\s+/g, ' ').trim()).letters
  const {letters, places} = plain(line)
  const found = wanted ? letters.indexOf(wanted) : -1
  if (found < 0) return [line, '', '']
  const start = places[found]
  // With the marks that belong to the last letter.
  let end = places[found + wanted.length]
  while (/^\p{M}/u.test(line.slice(end))) end++
  const before = line.slice(0, start)
  // Never within a word.
  const cut = before.length > BEFORE ? before.indexOf(' ', before.length - BEFORE) + 1 : 0
  return [cut ? `… ${before.slice(cut)}` : before, line.slice(start, end), line.slice(end)]
}

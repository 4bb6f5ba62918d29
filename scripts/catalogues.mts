const isText = (entry: string, i: number) => i > 0 && !entry.startsWith('#~')

const read = (entry: string) => ({
  context: field(entry, 'msgctxt'),
  text: field(entry, 'msgid'),
  translation: field(entry, 'msgstr'),
})

/** The texts of a catalogue, each with its translation; an empty one is still to be made. */
export const textsOf = (catalogue: string) => catalogue.split(/\n\n+/).filter(isText).map(read)

function field(entry: string, name: string): string {
  const [, lines = ''] = new RegExp(`^${name} ((?:".*"\n?)+)`, 'm').exec(entry) ?? []
  return lines.replace(/"\n"|^"|"\n?$/g, '')
}

const keyOf = ({context, text}: {context: string; text: string}) => `${context}\n${text}`

/** Gives new texts the translation that they have elsewhere: code that moves takes its texts along. */
export function fillKnown(catalogue: string, others: Iterable<string>): string {
  const known = new Map<string, string>()
  for (const other of others) {
    for (const text of textsOf(other))
      if (text.translation) known.set(keyOf(text), text.translation)
  }
  return catalogue
    .split(/(\n\n+)/)
    .map((entry, i) => {
      const translation = isText(entry, i) && known.get(keyOf(read(entry)))
      return translation
        ? entry.replace(/^msgstr ""(?!\n")/m, () => `msgstr "${translation}"`)
        : entry
    })
    .join('')
}

/**
 * One text has one translation, wherever it stands: the areas of a language are joined, and the last
 * one would win. Takes catalogues by their file names, and says where two of them disagree.
 */
export function contradictions(catalogues: Iterable<[file: string, catalogue: string]>): string[] {
  const known = new Map<string, {file: string; translation: string}>()
  const found: string[] = []
  for (const [file, catalogue] of catalogues) {
    for (const entry of textsOf(catalogue)) {
      const {text, translation} = entry
      if (!translation) continue
      const key = keyOf(entry)
      const first = known.get(key)
      if (!first) known.set(key, {file, translation})
      else if (first.translation !== translation) {
        found.push(
          `"${text}" is "${first.translation}" in ${first.file}, but "${translation}" in ${file}`,
        )
      }
    }
  }
  return found
}

/**
 * French keeps a mark on the line of the word before it, by a space that does not break. What may lose a
 * letter before a name ("d’Amina") has a sign there, by which `src/locale/elision.ts` finds it.
 */
export const typesetFrench = (catalogue: string) =>
  catalogue.replace(/^msgstr (?:".*"\n?)+/gm, lines =>
    lines
      .replace(/(?<=[^\s"]) (?=[:;!?»%])/g, '\u00a0')
      .replace(/« /g, '«\u00a0')
      .replace(/(?<![\p{L}’])(de|que) (?=\{\w+\})/giu, '$1 \u2060'),
  )

const letters = new Intl.Segmenter(undefined, {granularity: 'grapheme'})

/** How many letters a reader would count. */
export const lettersOf = (text: string) => [...letters.segment(text)].length

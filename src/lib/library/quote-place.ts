interface QuotePlace {
  slug: string
  /** At which it is said. */
  second: number
}

/** Reads what a link names: the document and the second of a quote, "slug@12.5". */
export function quoteAt(place: string | undefined): QuotePlace | undefined {
  const [, slug, second] = /^(.+)@(\d+(?:\.\d+)?)$/.exec(place ?? '') ?? []
  return slug ? {slug, second: Number(second)} : undefined
}

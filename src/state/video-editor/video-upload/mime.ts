/**
 * Translates between MIME types and file endings with one table read in both directions, so each
 * ending may stand in it only once.
 */
const EXTENSIONS: Record<string, string> = {
  'video/mp4': 'mp4',
  'video/webm': 'webm',
  'video/mpeg': 'mpeg',
  'video/quicktime': 'mov',
  'image/gif': 'gif',
}

/** Nothing for a film that has to become another one first. */
export const knownExtension = (mimeType: string | undefined): string | undefined =>
  mimeType && Object.hasOwn(EXTENSIONS, mimeType) ? EXTENSIONS[mimeType] : undefined

export function mimeToExt(mimeType: string): string {
  const extension = knownExtension(mimeType)
  if (!extension) throw new Error(`Unsupported mime type: ${mimeType}`)
  return extension
}

/**
 * Takes the ending without its dot, in either case: "MOV" gives video/quicktime, while ".mov" or
 * "m4v" throws.
 */
export function extToMime(extension: string): string {
  const wanted = extension.toLowerCase()
  const found = Object.entries(EXTENSIONS).find(([, known]) => known === wanted)
  if (!found) throw new Error(`Unsupported file extension: ${extension}`)
  return found[0]
}

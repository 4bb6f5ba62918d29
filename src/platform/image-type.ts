const BEGINNINGS: [mime: string, at: number, mark: string][] = [
  ['image/png', 1, 'PNG'],
  ['image/gif', 0, 'GIF8'],
  ['image/webp', 8, 'WEBP'],
]

/** What a picture is, by its first twelve bytes: its name doesn't always tell. */
export function imageTypeOf(head: Uint8Array): string {
  const text = String.fromCharCode(...head)
  return BEGINNINGS.find(([, at, mark]) => text.startsWith(mark, at))?.[0] ?? 'image/jpeg'
}

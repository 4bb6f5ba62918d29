/** What a shop is called as long as nobody has named it. */
const PLACEHOLDERS = new Set([
  '',
  'my store',
  'my shop',
  'store',
  'shop',
  'my business',
  'untitled store',
  'untitled shop',
  'new store',
  'new shop',
  'متجري',
  'المتجر',
  'متجر',
  'محلي',
])

export const isPlaceholderStoreName = (name?: string | null) =>
  PLACEHOLDERS.has((name ?? '').trim().toLowerCase())

/** What others know a shop by; nothing as long as nobody has named it. */
export const givenName = (name?: string | null) =>
  isPlaceholderStoreName(name) ? undefined : name?.trim()

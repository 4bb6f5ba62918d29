const HANDLE = /^([a-z0-9-]+)(\.[a-z0-9-]+)+$/i

/** A name as a table says it: of a bare handle only the first part. */
export function sayName(name: string): string {
  const trimmed = name.trim()
  return HANDLE.exec(trimmed)?.[1] ?? trimmed
}

/** What stands for a stall without a picture. Signs of direction and the "@" of a handle don't count. */
export function initialOf(label: string): string {
  const [first] = label.replace(/[\u202A-\u202E@\s]/g, '')
  return first?.toUpperCase() ?? '?'
}

export const PLATE_NAME_MAX = 24

const BREAK = /[\s\-\u2010\u2013]/

/** A name for a plate: cut between words where that is possible. */
export function cutName(name: string, max = PLATE_NAME_MAX): string {
  const letters = [...name.trim()]
  if (letters.length <= max) return letters.join('')
  let cut = max
  while (cut > 0 && !BREAK.test(letters[cut])) cut--
  return letters
    .slice(0, cut || max)
    .join('')
    .trimEnd()
}

interface Profile {
  did?: string
  handle?: string
  displayName?: string
  avatar?: string | null
}

/** One's own face at a table. */
export function myFace({did, handle = '', displayName = '', avatar = null}: Profile) {
  const name = displayName.trim() || handle.split('.')[0]
  return did && (name || avatar) ? {did, name, avatar} : null
}

import type {KeptFiles} from '@/platform/kept-files'

/** A phone's disk for tests: where each file came from, by its name, and what goes wrong. */
export const disk = {
  files: new Map<string, string>(),
  isUnreadable: false,
  /** So many files fit on it. */
  room: Number.POSITIVE_INFINITY,
}

export const openKeptFiles = (folder: string): KeptFiles => {
  const addressOf = (name: string) => `file:///documents/${folder}/${name}`
  return {
    ensure() {},
    addressOf,
    async names() {
      if (disk.isUnreadable) throw new Error('The disk is ill')
      return [...disk.files.keys()]
    },
    find: async name => (disk.files.has(name) ? addressOf(name) : undefined),
    async copyIn(source, name) {
      if (disk.files.size >= disk.room) throw new Error('No space left')
      disk.files.set(name, source)
    },
    async remove(name) {
      disk.files.delete(name)
    },
  }
}

import {Directory, File, Paths} from 'expo-file-system'

/** Files that the app keeps over launches and updates, in one folder of its own. */
export interface KeptFiles {
  /** Makes the folder where it is missing. */
  ensure(): void
  names(): Promise<string[]>
  /** Where a file of that name lies, or would lie. */
  addressOf(name: string): string
  /** The address of a file that is there. */
  find(name: string): Promise<string | undefined>
  /** A copy of the file at `source` stands there whole, or not at all. */
  copyIn(source: string, name: string): Promise<void>
  remove(name: string): Promise<void>
}

/** Names hold no slash. */
export function openKeptFiles(folder: string): KeptFiles {
  const directory = new Directory(Paths.document, folder)
  const fileOf = (name: string) => new File(directory, name)
  return {
    ensure: () => directory.create({intermediates: true, idempotent: true}),
    names: async () => (directory.exists ? directory.list().map(({name}) => name) : []),
    addressOf: name => fileOf(name).uri,
    async find(name) {
      const file = fileOf(name)
      return file.exists ? file.uri : undefined
    },
    async copyIn(source, name) {
      const half = fileOf(`${name}.part`)
      try {
        await new File(source).copy(half, {overwrite: true})
        await half.move(fileOf(name), {overwrite: true})
      } catch (error) {
        if (half.exists) half.delete()
        throw error
      }
    },
    async remove(name) {
      const file = fileOf(name)
      if (file.exists) file.delete()
    },
  }
}

import {Directory, DownloadTask, File, Paths} from 'expo-file-system'

/** A file on its way to the phone's disk, which can go on where it stopped. */
export interface Transfer {
  /** Begins behind the bytes that are there. Gives false when it was paused; cancelled, it may never end. */
  run(from: number): Promise<boolean>
  pause(): void
  cancel(): void
}

export const documentsFolder = (): string => Paths.document.uri

export const freeSpace = (): number => Paths.availableDiskSpace

/** Nothing where there is no such file. */
export const sizeOf = (path: string): number | null => {
  const file = new File(path)
  return file.exists ? file.size : null
}

export function removeFile(path: string): void {
  const file = new File(path)
  if (file.exists) file.delete()
}

export const namesIn = (folder: string): string[] => {
  const directory = new Directory(folder)
  return directory.exists ? directory.list().map(({name}) => name) : []
}

export function openTransfer(
  url: string,
  path: string,
  onProgress: (bytes: number) => void,
): Transfer {
  const options = {onProgress: ({bytesWritten}: {bytesWritten: number}) => onProgress(bytesWritten)}
  const file = new File(path)
  let task: DownloadTask | undefined
  return {
    async run(from) {
      if (from) {
        const saved = {url, fileUri: file.uri, isDirectory: false, resumeData: String(from)}
        task = DownloadTask.fromSavable(saved, options)
        return !!(await task.resumeAsync())
      }
      file.parentDirectory.create({intermediates: true, idempotent: true})
      task = File.createDownloadTask(url, file, options)
      return !!(await task.downloadAsync())
    },
    pause: () => task?.pause(),
    cancel: () => task?.cancel(),
  }
}

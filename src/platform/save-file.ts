import {Directory} from 'expo-file-system'

export interface FileToWrite {
  name: string
  base64: string
  mimeType: string
}

/** Writes a file into a folder that the user chooses; false when they choose none. */
export async function writeToFolder({name, base64, mimeType}: FileToWrite): Promise<boolean> {
  const folder = await Directory.pickDirectoryAsync().catch(error => {
    if (error?.code !== 'ERR_PICKER_CANCELLED') throw error
  })
  if (!folder) return false
  await folder.createFile(name, mimeType).write(base64, {encoding: 'base64'})
  return true
}

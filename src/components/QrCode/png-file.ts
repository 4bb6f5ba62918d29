import {File, Paths} from 'expo-file-system'

/** Writes a picture into the app's cache, over one of the same name. Gives its path. */
export async function savePng(name: string, base64: string): Promise<string> {
  const file = new File(Paths.cache, `${name}.png`)
  await file.write(base64, {encoding: 'base64'})
  return file.uri.replace(/^file:\/\//, '')
}

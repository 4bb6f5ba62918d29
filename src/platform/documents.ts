import {getDocumentAsync} from 'expo-document-picker'
import {File} from 'expo-file-system'
import {CLOSED, pickingAsOne} from './picking'

export interface TextFile {
  name: string
  size: number
  /** Nothing of a file that is bigger than asked for. */
  text?: string
}

/** Files of any kind that the user takes from the phone, as text; none when they close the choice. */
export async function pickTextFiles(maxSize: number): Promise<TextFile[]> {
  const {assets} = await pickingAsOne(
    getDocumentAsync({type: '*/*', multiple: true, copyToCacheDirectory: true}),
    CLOSED,
  )
  return Promise.all(
    (assets ?? []).map(async ({uri, name}) => {
      const file = new File(uri)
      const size = file.size ?? 0
      return {name, size, text: size <= maxSize ? await file.text() : undefined}
    }),
  )
}

/** A file of the user's, where it lies on this phone. */
export interface PickedDocument {
  uri: string
  name: string
  mimeType?: string
  /** In bytes, when the phone knows it. */
  size?: number
}

/** One file, of any kind or of some such as "audio/*"; nothing when the choice is closed. */
export async function pickDocument(
  type: string | string[] = '*/*',
): Promise<PickedDocument | undefined> {
  const {assets} = await pickingAsOne(getDocumentAsync({type, copyToCacheDirectory: true}), CLOSED)
  return assets?.[0]
}

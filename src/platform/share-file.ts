import {isAvailableAsync, shareAsync} from 'expo-sharing'

export const canShareFiles = (): Promise<boolean> => isAvailableAsync()

export interface ShareOptions {
  mimeType: string
  /** Over the choice of apps. */
  title: string
  /** The file's own, where the title is none. */
  name?: string
  uti?: string
}

/** Hands a file of this phone to another app, which the user chooses. */
export async function shareFile(uri: string, {mimeType, title, uti}: ShareOptions): Promise<void> {
  await shareAsync(uri, {mimeType, dialogTitle: title, UTI: uti})
}

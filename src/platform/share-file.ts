import {isAvailableAsync, shareAsync} from 'expo-sharing'

export const canShareFiles = (): Promise<boolean> => isAvailableAsync()

/** Hands a file of this phone to another app, which the user chooses. */
export async function shareFile(
  uri: string,
  {mimeType, title, uti}: {mimeType: string; title: string; uti?: string},
): Promise<void> {
  await shareAsync(uri, {mimeType, dialogTitle: title, UTI: uti})
}

import {File} from 'expo-file-system'

/** SHA-256 of a file, read by native code: the app goes on meanwhile. */
export const digestFile = (path: string): Promise<string> =>
  new File(path.includes('://') ? path : `file://${path}`).digest('SHA-256')

import {keepForOthers} from '@/lib/files-for-others'
import {readFileBase64, readFileText} from '@/platform/files'
import {canShareFiles, shareFile} from '@/platform/share-file'

export const readText = (uri: string): Promise<string> => readFileText(uri)

/** For files that are no text; the register reads none. */
export const readBase64 = (uri: string): Promise<string> => readFileBase64(uri)

interface FileToShare {
  /** Letters, digits, ".", "-" and "_". */
  fileName: string
  text?: string
  /** Bytes, in place of the text. */
  base64?: string
  mimeType: string
  dialogTitle: string
}

/** Writes a file and offers it to other apps. Gives its address, also where the phone can't share. */
export async function saveAndShare(file: FileToShare): Promise<string> {
  const {fileName, text = '', base64, mimeType, dialogTitle} = file
  if (!/^[\w.-]+$/.test(fileName) || !/\w/.test(fileName)) throw new Error('Not a file name')
  const uri = await (base64 === undefined
    ? keepForOthers(fileName, text)
    : keepForOthers(fileName, base64, 'base64'))
  if (await canShareFiles()) await shareFile(uri, {mimeType, title: dialogTitle, name: fileName})
  return uri
}

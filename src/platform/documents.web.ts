/*
 * Lets the user choose files through an input that is never put into the page, and gives them on
 * as text or as an object URL. Closing the choice gives an empty list, hence no files or
 * undefined.
 */
import type {PickedDocument, TextFile} from './documents'
import {pickingAsOne} from './picking'

function pickFiles(multiple: boolean, accept = '') {
  const input = document.createElement('input')
  Object.assign(input, {type: 'file', multiple, accept})
  return pickingAsOne(
    new Promise<File[]>(resolve => {
      input.onchange = () => resolve([...(input.files ?? [])])
      // Closing the choice brings no `change`, so without this the promise would stay open.
      input.oncancel = () => resolve([])
      input.click()
    }),
    [],
  )
}

export async function pickTextFiles(maxSize: number): Promise<TextFile[]> {
  const files = await pickFiles(true)
  return Promise.all(
    files.map(async file => ({
      name: file.name,
      size: file.size,
      text: file.size <= maxSize ? await file.text() : undefined,
    })),
  )
}

export async function pickDocument(
  accept: string | string[] = '',
): Promise<PickedDocument | undefined> {
  const [file] = await pickFiles(false, String(accept))
  if (!file) return
  const {name, size, type} = file
  return {uri: URL.createObjectURL(file), name, size, mimeType: type || undefined}
}

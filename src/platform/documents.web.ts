import type {TextFile} from './documents'

export async function pickTextFiles(maxSize: number): Promise<TextFile[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.multiple = true
  const files = await new Promise<File[]>(resolve => {
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  })
  return Promise.all(
    files.map(async file => ({
      name: file.name,
      size: file.size,
      text: file.size <= maxSize ? await file.text() : undefined,
    })),
  )
}

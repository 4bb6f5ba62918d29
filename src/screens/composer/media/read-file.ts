/** A picked file's bytes; nothing where there is none. This request also reads the phone's own files. */
export function readBytes(uri: string): Promise<Uint8Array | undefined> {
  return new Promise(resolve => {
    const request = new XMLHttpRequest()
    request.onload = () =>
      resolve(request.response ? new Uint8Array(request.response as ArrayBuffer) : undefined)
    request.onerror = () => resolve(undefined)
    request.open('GET', uri)
    request.responseType = 'arraybuffer'
    request.send()
  })
}

/** Whether a text is a DID by its form. */
export function isDid(text: string) {
  return text.length <= 2048 && /^did:[a-z]+:[\w.:%-]*[\w.-]$/.test(text)
}

/** Whether a text is a handle by its form: a domain name of at least two parts. */
export function isHandle(text: string) {
  return (
    text.length <= 253 &&
    /^([a-z0-9]([a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z]([a-z0-9-]{0,61}[a-z0-9])?$/i.test(text)
  )
}

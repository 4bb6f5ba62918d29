/** A browser has no files: the picture is its own address. */
export async function savePng(_name: string, base64: string): Promise<string> {
  return `data:image/png;base64,${base64}`
}

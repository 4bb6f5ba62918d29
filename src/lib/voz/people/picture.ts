/** Somebody else gave the address of their face: only a safe line is used, or this phone itself. */
export function safePicture(address: string | null | undefined): string | undefined {
  if (!address) return undefined
  try {
    const {protocol, hostname} = new URL(address)
    return protocol === 'https:' || hostname === 'localhost' ? address : undefined
  } catch {
    return undefined
  }
}

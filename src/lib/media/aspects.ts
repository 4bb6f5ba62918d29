const MOST = 400

/** Width by height of pictures that were loaded once, oldest first, by their address without its query. */
const aspects = new Map<string, number>()

const keyOf = (address: string | undefined) => address?.split('?')[0]

export function rememberAspect(address: string | undefined, width: number, height: number) {
  const key = keyOf(address)
  if (!key || !(width > 0) || !(height > 0) || aspects.has(key)) return
  aspects.set(key, width / height)
  if (aspects.size > MOST) aspects.delete(aspects.keys().next().value!)
}

export function knownAspect(address: string | undefined): number | undefined {
  const key = keyOf(address)
  return key ? aspects.get(key) : undefined
}

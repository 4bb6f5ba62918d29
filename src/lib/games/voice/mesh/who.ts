/** The own phone is one of them. */
export const MESH_MAX = 8

/** With whom this phone keeps lines, in the table's order. */
export function meshOf(
  me: string,
  requested: readonly string[],
  talkers: readonly string[] | undefined,
): string[] {
  const asked = new Set(requested)
  let people: string[]
  if (talkers) {
    const isIn = (did: string) => did === me || !asked.size || asked.has(did)
    people = [...new Set(talkers)].filter(isIn)
  } else people = [...new Set(asked.has(me) ? asked : [me, ...asked])]
  const mesh = people.slice(0, MESH_MAX)
  return mesh.includes(me) ? mesh.filter(did => did !== me) : []
}

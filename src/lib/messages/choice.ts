/** Everybody in a conversation once, in one order. */
export const memberList = (userDid: string, otherMemberDids: readonly string[]): string[] =>
  [...new Set([userDid, ...otherMemberDids])].sort()

/** Ids of the own chat are UUIDs; the network's never look like one. */
export const isOwnConvoId = (id: string) => /^[0-9a-f]{8}-[0-9a-f]{4}-/.test(id)

/** Key of the own conversation behind one of the network's. Whoever opens it may know it already. */
export const resolvedKey = (rizazadConvoId: string) => ['mirvak-convo-from-rizazad', rizazadConvoId]

/** Which service serves a conversation, and for the own one under which id. */
export type Choice =
  | {by: 'own'; mirvakConvoId: string; source: 'mapping' | 'cache'; members: string[]}
  /** The own one, whose id has to be asked for. */
  | {by: 'resolver'; members: string[]}
  | {by: 'network'}

interface Known {
  members: string[]
  mapped?: string
  cached?: string
  /** What the members use; nothing as long as nobody knows. */
  platform?: 'mirvak-enhanced' | 'rizazad-fallback'
}

export function chooseService({members, mapped, cached, platform}: Known): Choice | undefined {
  const mirvakConvoId = mapped ?? cached
  if (mirvakConvoId) {
    return {by: 'own', mirvakConvoId, source: mapped ? 'mapping' : 'cache', members}
  }
  if (!platform) return undefined
  return platform === 'rizazad-fallback' ? {by: 'network'} : {by: 'resolver', members}
}

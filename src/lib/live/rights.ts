/** Who keeps order in a live: its host, and those whom the host trusts. Only the host ends it. */
export const mayKeepOrder = (
  did: string | undefined,
  isHost: boolean,
  trusted: readonly string[],
) => isHost || (!!did && trusted.includes(did))

/** Whom they may mute, invite or remove: everybody but themselves and the host. */
export const isUnderRules = (
  did: string,
  ownDid: string | undefined,
  hostDid: string | undefined,
) => did !== ownDid && did !== hostDid

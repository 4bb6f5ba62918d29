let appLabelers: readonly string[] = []

/** The labelers that hold for everybody who uses the app, signed in or not. */
export function getAppLabelers() {
  return appLabelers
}

export function setAppLabelers(dids: readonly string[]) {
  appLabelers = [...new Set(dids)]
}

/**
 * The header "atproto-accept-labelers". What an app labeler takes down, the service leaves out
 * altogether (";redact").
 */
export function acceptLabelersHeader(dids: readonly string[] = []) {
  const own = dids.filter(did => !appLabelers.includes(did))
  return [...appLabelers.map(did => `${did};redact`), ...own].join(', ')
}

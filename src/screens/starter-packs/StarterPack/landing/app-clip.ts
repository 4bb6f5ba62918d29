interface Host {
  webkit?: {messageHandlers?: {onMessage?: {postMessage(message: string): void}}}
}

/** There when the page is shown by the small app that a phone runs before the real one is installed. */
const messageHandler = () => (globalThis as Host).webkit?.messageHandlers?.onMessage

export const isInAppClip = () => !!messageHandler()

export function postAppClipMessage(message: object) {
  messageHandler()?.postMessage(JSON.stringify(message))
}

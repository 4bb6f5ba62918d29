/** What people do on the phone's own screen for calls. */
export type CallScreenEvent =
  | {name: 'answer'; callUUID?: string}
  | {name: 'end'; callUUID?: string}
  /** What was done there before the app had loaded, oldest first. */
  | {name: 'queued'; events: {name: string; data?: {callUUID?: string}}[]}
  | {name: 'audio'}
  | {name: 'mute'; muted: boolean}

/** This phone shows no call there, so nothing is ever done. */
export const onCallScreen = (_listener: (event: CallScreenEvent) => void) => () => {}

export function forgetQueuedCallEvents() {}

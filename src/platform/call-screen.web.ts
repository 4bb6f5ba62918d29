/*
 * Passes on the events of the preview's call screen, leaving out empty values.
 */
import type {CallScreenEvent} from './call-screen'
import {preview} from './preview'

export const onCallScreen = (listener: (event: CallScreenEvent) => void) =>
  preview.callScreen.subscribe(event => event && listener(event))

export function forgetQueuedCallEvents() {}

/*
 * Passes what is done on the system's call screen on to the engine, and returns what onCallScreen
 * gives back, which the engine's hook runs to stop following. Queued events go through the same
 * function as live ones.
 */
import {logger} from '@/logger'
import {type CallScreenEvent, forgetQueuedCallEvents, onCallScreen} from '@/platform/call-screen'
import type {CallEngine} from '@/state/calls/engine'

/** What is done on the phone's own screen for calls counts as if it were done here. */
export const followCallScreen = (engine: CallEngine) =>
  onCallScreen(event => takeCallScreenEvent(engine, event))

function takeCallScreenEvent(engine: CallEngine, event: CallScreenEvent) {
  switch (event.name) {
    case 'answer':
      return engine.answerFromSystem(event.callUUID)
    case 'end':
      return engine.endFromSystem(event.callUUID)
    case 'mute':
      return engine.setMuted(event.muted)
    case 'audio':
      return logger.info('Call: the system has opened the sound')
    case 'queued':
      if (!event.events.length) return
      try {
        // Forgotten before the replay, and a failure here doesn't stop it. Of the queued events,
        // only answers and ends that carry data are replayed.
        forgetQueuedCallEvents()
      } catch {}
      for (const {name, data} of event.events) {
        if (data && (name === 'answer' || name === 'end'))
          takeCallScreenEvent(engine, {name, callUUID: data.callUUID})
      }
  }
}

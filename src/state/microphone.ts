import {createStore} from '@/base/store'

const taken = createStore(0)

/**
 * Whoever opens the microphone has called this before: lives, talks and tables hear nothing of it. Gives what
 * hands it back, which counts once. What hears for a page hears only in sight (`useIsInSight`); only a live, a
 * talk or a call goes on unseen, with its own mark.
 */
export function takeMicrophone(): () => void {
  let isMine = true
  taken.set(count => count + 1)
  return () => {
    if (isMine) taken.set(count => count - 1)
    isMine = false
  }
}

export const isMicrophoneTaken = () => taken.get() > 0
const isShared = (count: number) => count > 1
/** Somebody in a live is in a call, too, or speaks a message. */
export const isMicrophoneShared = () => isShared(taken.get())
/** The live's own button rests then. */
export const useMicrophoneShared = () => taken.useValue(isShared)
export const onMicrophoneTaken = (listener: () => void) => taken.subscribe(listener)

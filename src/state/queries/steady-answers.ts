import {QueryObserver} from '@tanstack/react-query'

const {trackResult} = QueryObserver.prototype
const shown = new WeakMap<object, ReturnType<typeof trackResult>>()

/**
 * An answer that says the same stays the same object. The library wraps it anew each time that its reader is drawn,
 * and all that is made of it would be made and drawn anew, too.
 */
QueryObserver.prototype.trackResult = function (result, onRead) {
  if (onRead) return trackResult.call(this, result, onRead)
  const answer = this.getCurrentResult()
  const steady = shown.get(answer) ?? trackResult.call(this, answer)
  shown.set(answer, steady)
  return steady
}

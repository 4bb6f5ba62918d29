import PressResponder from 'react-native-web/dist/modules/usePressEvents/PressResponder'

export const patientPress: object = {}

/** The Tab key would stop at it, where a reader has nothing to say. */
export const groundPress: object = {tabIndex: -1}

const LONG_MS = 500

/** The browser's pressables show a press after a moment, when a short tap is over. A phone's don't wait. */
export function showPressesAtOnce() {
  const {configure} = PressResponder.prototype
  PressResponder.prototype.configure = function (config) {
    const delayPressStart = config.delayPressStart ?? 0
    const delayLongPress = config.delayLongPress ?? LONG_MS - delayPressStart
    configure.call(this, {...config, delayPressStart, delayLongPress})
  }
}

const pressable = (element: Element | null) => element?.closest('[tabindex], input, textarea')

/**
 * A browser presses what lies under the finger as it leaves: a menu that came up while it was held would
 * be closed by that. On a phone a touch belongs to what it began on.
 */
export function pressOnlyWhatWasTouched() {
  let touch: {x: number; y: number; on?: Element | null} | undefined
  const begin = ({clientX: x, clientY: y, target, pointerType}: PointerEvent) => {
    touch = pointerType === 'touch' ? {x, y, on: pressable(target as Element)} : undefined
  }
  const end = (event: MouseEvent) => {
    // Keys and screen readers press without a finger. What was drawn anew meanwhile is still meant.
    if (!event.detail || !touch || touch.on?.isConnected === false) return
    if (pressable(document.elementFromPoint(touch.x, touch.y)) === touch.on) return
    event.preventDefault()
    event.stopPropagation()
  }
  window.addEventListener('pointerdown', begin, true)
  // The first of them takes the focus.
  for (const type of ['mousedown', 'click'] as const) window.addEventListener(type, end, true)
}

const REST_MS = 50

/**
 * What is dragged flies on as fast as the finger last moved. A phone notices that it has come to rest since; the
 * browser's gestures hear of that by one more move.
 */
export function throwOnlyWhatMoves() {
  let movedAt = Number.POSITIVE_INFINITY
  const begin = () => {
    movedAt = Number.POSITIVE_INFINITY
  }
  const move = ({timeStamp}: PointerEvent) => {
    movedAt = timeStamp
  }
  const end = (event: PointerEvent) => {
    if (event.timeStamp - movedAt < REST_MS) return
    event.target?.dispatchEvent(new PointerEvent('pointermove', event))
  }
  window.addEventListener('pointerdown', begin, true)
  window.addEventListener('pointermove', move, true)
  window.addEventListener('pointerup', end, true)
}

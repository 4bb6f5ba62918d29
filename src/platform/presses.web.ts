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

import {Easing} from 'react-native-reanimated'

/** How a notice comes and goes. */
export const timingOf = (open: boolean) =>
  open ? {duration: 260, easing: Easing.out(Easing.cubic)} : {duration: 200}

import {useWindowDimensions} from 'react-native'

const ROOMY = 740

/** On a shorter phone the picture needs the room beside a panel. */
export const useIsShortPhone = () => useWindowDimensions().height < ROOMY

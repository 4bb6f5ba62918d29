import {Pressable, StyleSheet} from 'react-native'

/** Lies under everything on a table while a card is lifted: a tap beside the cards puts it down. */
export const ClothTouch = ({onPress}: {onPress: () => void}) => (
  <Pressable
    testID="clothTouch"
    accessible={false}
    focusable={false}
    tabIndex={-1}
    onPress={onPress}
    style={StyleSheet.absoluteFill}
  />
)

import {StyleSheet} from 'react-native'

/** The same place in every phase: the face doesn't jump as somebody answers. */
export const place = StyleSheet.create({
  identity: {position: 'absolute', left: 0, right: 0, top: '16%'},
})

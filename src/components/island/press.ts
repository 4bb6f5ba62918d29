/**
 * What can be pressed in an island takes its handlers through this: `<Pressable {...press(onPress)}>`.
 * The island itself keeps back the presses that are none, so here each one counts.
 */
export const useIslandPress = () => islandPress

const islandPress = (onPress: () => void) => ({onPress: () => onPress()})

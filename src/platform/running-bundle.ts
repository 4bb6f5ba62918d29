import {channel, isEmbeddedLaunch, updateId} from 'expo-updates'

/** Which script the app runs: the one it was built with, or one that came over the air. */
export const readRunningBundle = () => ({embedded: isEmbeddedLaunch, updateId, channel})

import {deviceName} from 'expo-device'

/** What its owner calls this phone; nothing where the system doesn't tell. */
export const phoneName = (): string | undefined => deviceName ?? undefined

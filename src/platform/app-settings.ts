import {Linking} from 'react-native'

/** The system's page on this app, where permissions are given. */
export const openAppSettings = () => Linking.openSettings()

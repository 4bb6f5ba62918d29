import {startActivityAsync} from 'expo-intent-launcher'
import {Linking} from 'react-native'
import {application} from './application'

/** The phone's own page on what this app may notify of; where it has none, the one on the whole app. */
export async function openNotificationSettings(): Promise<void> {
  try {
    await startActivityAsync('android.settings.APP_NOTIFICATION_SETTINGS', {
      extra: {'android.provider.extra.APP_PACKAGE': application.id},
    })
  } catch {
    await Linking.openSettings()
  }
}

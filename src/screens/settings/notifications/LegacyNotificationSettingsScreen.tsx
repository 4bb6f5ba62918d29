import {StackActions, useFocusEffect, useNavigation} from '@react-navigation/native'
import {useCallback} from 'react'

/** Where older links lead. */
export function LegacyNotificationSettingsScreen() {
  const navigation = useNavigation()
  useFocusEffect(
    useCallback(() => {
      navigation.dispatch(StackActions.replace('NotificationSettings'))
    }, [navigation]),
  )
  return null
}

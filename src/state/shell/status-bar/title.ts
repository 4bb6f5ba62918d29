import {useNavigation} from '@react-navigation/native'
import {useEffect} from 'react'
import {useUnreadNotifications} from '@/state/notifications/unread'

export const zudiTitle = (title: string, count?: string) =>
  `${count ? `(${count}) ` : ''}${title} — Mirvak`

/** Names the screen. An empty title leaves it as it is. */
export function useSetTitle(title?: string) {
  const navigation = useNavigation()
  const count = useUnreadNotifications()
  useEffect(() => {
    if (title) navigation.setOptions({title: zudiTitle(title, count)})
  }, [title, navigation, count])
}

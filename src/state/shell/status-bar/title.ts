import {useNavigation} from '@react-navigation/native'
import {useEffect} from 'react'
import {createStore} from '@/base/store'

/** What waits to be read. The notification feeds keep it current: `social` as it is shown ("7", "30+"). */
export const unread = createStore({social: '', own: 0})

export const zudiTitle = (title: string, count?: string) =>
  `${count ? `(${count}) ` : ''}${title} — Mirvak`

/** Names the screen. An empty title leaves it as it is. */
export function useSetTitle(title?: string) {
  const navigation = useNavigation()
  const count = unread.useValue(({social}) => social)
  useEffect(() => {
    if (title) navigation.setOptions({title: zudiTitle(title, count)})
  }, [title, navigation, count])
}

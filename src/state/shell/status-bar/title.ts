import {useNavigation} from '@react-navigation/native'
import {useEffect} from 'react'
import {createStore} from '@/base/store'

/** How many social notifications wait, as it is shown ("", "7", "30+"). Their feed keeps it current. */
export const unreadText = createStore('')

export const zudiTitle = (title: string, count?: string) =>
  `${count ? `(${count}) ` : ''}${title} — Mirvak`

/** Names the screen. An empty title leaves it as it is. */
export function useSetTitle(title?: string) {
  const navigation = useNavigation()
  const count = unreadText.useValue()
  useEffect(() => {
    if (title) navigation.setOptions({title: zudiTitle(title, count)})
  }, [title, navigation, count])
}

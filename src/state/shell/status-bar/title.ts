import {useNavigation} from '@react-navigation/native'
import {useEffect} from 'react'
import {createStore} from '@/base/store'

export const zudiTitle = (title: string, count?: string) =>
  `${count ? `(${count}) ` : ''}${title} — Mirvak`

/** What waits to be read, as the notifications tell it. */
export const titleCount = createStore('')

/** Names the screen. An empty title leaves it as it is. */
export function useSetTitle(title?: string) {
  const navigation = useNavigation()
  const count = titleCount.useValue()
  useEffect(() => {
    if (title) navigation.setOptions({title: zudiTitle(title, count)})
  }, [title, navigation, count])
}

import {type ComponentProps, createContext, useContext} from 'react'
import {type LayoutChangeEvent, View} from 'react-native'
import {Untouched} from '@/components/layer/Layer'

/** Where a row stands by now: its list draws none for that alone. */
export const RowPlace = createContext<number | undefined>(undefined)
RowPlace.displayName = 'RowPlace'

/** Where another row stood a moment ago. */
export const NewPlaces = createContext<readonly number[]>([])
NewPlaces.displayName = 'NewPlaces'

type Props = ComponentProps<typeof View> & {index?: number}

/**
 * What each row stands in. While a shorter list is being drawn in steps, its last rows can still tell of
 * their size: the list has forgotten them by then, and throws. They are about to go, so nothing is lost.
 */
export function Cell({onLayout, index = -1, children, ...rest}: Props) {
  const isNew = useContext(NewPlaces).includes(index)
  const tell = (event: LayoutChangeEvent) => {
    if (!onLayout) return
    try {
      onLayout(event)
    } catch {}
  }
  return (
    <RowPlace value={index}>
      <View {...rest} onLayout={tell}>
        {children}
        {isNew && <Untouched />}
      </View>
    </RowPlace>
  )
}

/*
 * Shows a `TabBar` over a `Pager` and keeps the two in step through one shared drag and the
 * `selected` state. A press on another title only asks the pager to move; the state changes when
 * the pager reports the page as selected. Pressing the open title scrolls the list which that page
 * has handed over, if there is one.
 */
import {type ReactNode, type Ref, useImperativeHandle, useRef, useState} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {Pager, type PagerHandle, usePagerDrag} from './Pager'
import {TabBar} from './TabBar'

interface Scrolls {
  scrollToOffset: (to: {offset: number; animated: boolean}) => void
}

export interface TabbedPage {
  /**
   * Also the React key of the page, so it has to be unique among the pages.
   */
  title: string
  /** `list` takes the page's list, whose top its tab leads to when it is pressed again. */
  render: (page: {active: boolean; list: (list: Scrolls | null) => void}) => ReactNode
}

interface Props {
  ref?: Ref<PagerHandle>
  pages: readonly TabbedPage[]
  initialPage?: number
  onPageSelected?: (page: number) => void
}

/** Pages under a row of their titles. Each is drawn when it is first shown, and stays. */
export function TabbedPages({ref, pages, initialPage = 0, onPageSelected}: Props) {
  const [selected, setSelected] = useState(initialPage)
  const [seen, setSeen] = useState([initialPage])
  // Set during render, so React renders again at once with the new page included. The check ends
  // this after one round.
  if (!seen.includes(selected)) setSeen([...seen, selected])
  const pager = useRef<PagerHandle>(null)
  // One map for the life of the component, changed in place: a list that registers causes no
  // render. A page without a list, or with null, ignores the second press.
  const [lists] = useState(() => new Map<number, Scrolls | null>())
  const drag = usePagerDrag(initialPage)
  // Looks up the pager at the time of the call, so the handle doesn't hold on to an old one.
  useImperativeHandle(ref, () => ({
    setPage: (page, animated) => pager.current?.setPage(page, animated),
  }))
  return (
    <View style={a.flex_1}>
      <TabBar
        {...drag}
        items={pages.map(({title}) => title)}
        selectedPage={selected}
        onSelect={page => pager.current?.setPage(page)}
        onPressSelected={() => lists.get(selected)?.scrollToOffset({offset: 0, animated: true})}
      />
      <Pager
        {...drag}
        ref={pager}
        initialPage={initialPage}
        onPageSelected={page => {
          setSelected(page)
          onPageSelected?.(page)
        }}
      >
        {pages.map(({title, render}, index) => (
          <View key={title} style={a.flex_1}>
            {seen.includes(index) &&
              render({
                active: index === selected,
                list: list => {
                  lists.set(index, list)
                },
              })}
          </View>
        ))}
      </Pager>
    </View>
  )
}

import {createContext, type ReactNode, useContext, useRef} from 'react'
import {type HostInstance, ScrollView, type ScrollViewInstance, View} from 'react-native'
import {type SharedValue, withTiming} from 'react-native-reanimated'
import {atoms as a} from '@/components/theme'

/** How far above the end one may be and still follow it. */
const NEAR = 100
const SPACE = 12
/** A line of a post. */
const LINE = 32

interface Scroll {
  bring: (view: HostInstance) => void
  /** While it is there, what grows is this view: its beginning stays in sight, with the line above it. */
  follow: (view: HostInstance | null) => void
}

const ScrollContext = createContext<Scroll>({bring() {}, follow() {}})
ScrollContext.displayName = 'GrowingScroll'

/** Scrolls so far that a view in it can be seen. */
export const useBringIntoView = () => useContext(ScrollContext).bring
/** For the `ref` of what opens under the line that is being written. */
export const useFollowed = () => useContext(ScrollContext).follow

interface Props {
  /** Told whether something has gone under what stands above, 0 or 1. */
  covers: SharedValue<number>
  /** What grows. */
  children: ReactNode
  /** What stands below it. It opens without taking the line that is being written out of sight. */
  below?: ReactNode
}

/** Scrolls on with a text that grows at its end, so that the line being written stays in view. */
export function GrowingScroll({covers, children, below}: Props) {
  const scroller = useRef<ScrollViewInstance>(null)
  const all = useRef<HostInstance>(null)
  /** `end` is that of what grows. */
  const at = useRef({end: 0, offset: 0, height: 0})
  const followed = useRef<HostInstance>(null)
  const bring = (view: HostInstance, above = 0) => {
    if (!all.current) return
    view.measureLayout(all.current, (_, itsTop, _width, itsHeight) => {
      const {offset, height} = at.current
      const top = Math.max(itsTop - above, 0)
      const tall = itsHeight + above
      const end = top + tall + 2 * SPACE
      if (top < offset) scroller.current?.scrollTo({y: top})
      else if (end > offset + height) {
        scroller.current?.scrollTo({y: Math.min(top, end - height)})
      }
    })
  }
  const scroll: Scroll = {
    bring: view => bring(view),
    follow: view => {
      followed.current = view
    },
  }
  return (
    <ScrollView
      ref={scroller}
      keyboardShouldPersistTaps="always"
      keyboardDismissMode="none"
      scrollEventThrottle={32}
      style={a.flex_1}
      contentContainerStyle={{paddingTop: SPACE, flexGrow: 1}}
      onScroll={({nativeEvent}) => {
        const offset = Math.floor(nativeEvent.contentOffset.y)
        const isCovering = offset > 0
        if (isCovering !== at.current.offset > 0) {
          covers.set(withTiming(isCovering ? 1 : 0, {duration: 150}))
        }
        at.current.offset = offset
      }}
      onLayout={({nativeEvent}) => {
        at.current.height = Math.floor(nativeEvent.layout.height)
      }}
    >
      <ScrollContext value={scroll}>
        <View ref={all}>
          <View
            onLayout={({nativeEvent}) => {
              const {end, offset, height} = at.current
              const grown = Math.floor(nativeEvent.layout.height) + SPACE
              at.current.end = grown
              if (followed.current) bring(followed.current, LINE)
              else if (grown > end && end > 0 && end - offset - NEAR <= height) {
                const hidden = grown - offset - height
                if (hidden > 0) scroller.current?.scrollTo({y: offset + hidden, animated: true})
              }
            }}
          >
            {children}
          </View>
          {below}
        </View>
      </ScrollContext>
    </ScrollView>
  )
}

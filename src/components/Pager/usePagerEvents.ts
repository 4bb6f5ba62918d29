import {useEvent, useHandler} from 'react-native-reanimated'

interface Scrolled {
  position: number
  offset: number
}

interface Handlers {
  onPageScroll?: (event: Scrolled) => void
  onPageSelected?: (event: Pick<Scrolled, 'position'>) => void
}

/** For a native pager, whose events it hears on the UI thread; the app's own is `Pager`. */
export function usePagerEvents(handlers: Handlers, dependencies?: unknown[]) {
  const {doDependenciesDiffer} = useHandler(handlers as never, dependencies)
  return useEvent<Scrolled>(
    event => {
      'worklet'
      if (event.eventName.endsWith('onPageScroll')) handlers.onPageScroll?.(event)
      else if (event.eventName.endsWith('onPageSelected')) handlers.onPageSelected?.(event)
    },
    ['onPageScroll', 'onPageSelected'],
    doDependenciesDiffer,
  )
}

import {type Ref, useEffectEvent, useImperativeHandle} from 'react'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import type {PageProps} from './PagerItem'

export interface PageHandle {
  scrollToTop: () => void
}

interface Options extends Pick<PageProps, 'headerHeight' | 'isFocused' | 'scrollElRef'> {
  ref?: Ref<PageHandle>
  reload?: () => unknown
}

/** The ways to the top of a pager's page: its own tab and its seat in the bar, pressed again, and the spine. */
export function usePageTop({ref, headerHeight, isFocused, scrollElRef, reload}: Options) {
  const scrollToTop = () => {
    scrollElRef.current?.scrollToOffset({offset: -headerHeight, animated: true})
    void reload?.()
  }
  const startOver = useEffectEvent(scrollToTop)
  useImperativeHandle(ref, () => ({scrollToTop}))
  useWhileInFront(() => listenSoftReset(startOver), isFocused)
  useSpineToTop(isFocused, scrollToTop)
}

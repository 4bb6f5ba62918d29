import {type ReactNode, useEffect, useRef} from 'react'
import {type HostInstance, useWindowDimensions, View} from 'react-native'
import {
  type LandingRect,
  MAIN_PART,
  markLandingReady,
  partOf,
  settleLanding,
} from '@/state/shell/islands/landing'

/** Where a view stands in the window; nothing for one that has no size. */
export function measureView(view: HostInstance | null, done: (rect?: LandingRect) => void) {
  if (!view) return done()
  view.measureInWindow((x, y, width, height) => {
    done(width > 0 && height > 0 ? {x, y, width, height} : undefined)
  })
}

/** A screen that has just been laid out may still be on its way in. */
const SLID_IN = 700

interface Props {
  landingKey?: string
  part?: string
  /** Draws the piece while it flies, without anything to press. */
  copy?: ReactNode
  children?: ReactNode
}

/** The place on a screen where a piece of an island lands. */
export function LandingTarget({landingKey, part = MAIN_PART, copy, children}: Props) {
  const view = useRef<HostInstance>(null)
  const window = useWindowDimensions()
  const later = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => {
    if (!landingKey) return
    const record = partOf(landingKey, part)
    const measure = (done: (rect?: LandingRect) => void) => measureView(view.current, done)
    record.measure = measure
    return () => {
      if (record.measure === measure) record.measure = undefined
    }
  }, [landingKey, part])
  useEffect(() => {
    if (landingKey) partOf(landingKey, part).copy = copy
  }, [landingKey, part, copy])
  useEffect(() => () => clearTimeout(later.current), [])

  const settle = () => {
    if (!landingKey) return
    const record = partOf(landingKey, part)
    measureView(view.current, rect => settleLanding(record, rect, window.height))
  }
  return (
    <View
      ref={view as never}
      collapsable={false}
      onLayout={() => {
        settle()
        clearTimeout(later.current)
        later.current = setTimeout(settle, SLID_IN)
      }}
    >
      {children}
    </View>
  )
}

/** The screen says that what flies to it will find it as it stays: two frames after it is drawn. */
export function useLandingReady(key: string | undefined, ready: boolean) {
  useEffect(() => {
    if (!key || !ready) return
    let unmark = () => {}
    let frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(() => {
        unmark = markLandingReady(key)
      })
    })
    return () => {
      cancelAnimationFrame(frame)
      unmark()
    }
  }, [key, ready])
}

import type {SharedValue} from 'react-native-reanimated'
import {useAnimatedStyle, useDerivedValue} from 'react-native-reanimated'
import type {IslandHost} from './host'
import {fade, LANDING_REST_OUT} from './landing/fades'
import {ISLAND_SIDE} from './measures'
import {fieldDrop, type IslandForm, type IslandFrame, topMarkOpacity} from './shape'

interface Options {
  host: IslandHost
  motion: {
    frame: SharedValue<IslandFrame>
    atRest: SharedValue<boolean>
    keyboard: SharedValue<number>
    values: {dragY: SharedValue<number>}
  }
  form: IslandForm
  /** The height in which the content is laid out; 0 when it has its own. */
  boxH: number
  sheet: boolean
  /** A piece of it flies to the screen that it opens. */
  flying: boolean
}

/** Between which values of its growth into a page the content fades, when nothing of it flies. */
const GROWN_OUT = [0.6, 1] as const

/** How everything of an island is drawn, for every frame of its motion. */
export function useIslandStyles({host, motion, form, boxH, sheet, flying}: Options) {
  const {progress, presence, exitGrow} = host
  const {frame, atRest, keyboard} = motion
  const {dragY} = motion.values
  const {becomesWhole, slideUp} = form
  const topInset = sheet ? 0 : form.topInset
  const contentOut = flying ? LANDING_REST_OUT : GROWN_OUT

  const corners = useDerivedValue(() => {
    const {topRadius, bottomRadius} = frame.get()
    return {
      borderTopLeftRadius: topRadius,
      borderTopRightRadius: topRadius,
      borderBottomLeftRadius: bottomRadius,
      borderBottomRightRadius: bottomRadius,
    }
  })
  const shift = useDerivedValue(() => dragY.get() * progress.get() + frame.get().slide)
  const below = useDerivedValue(() => {
    const {height, whole} = frame.get()
    return boxH === 0 ? 0 : Math.max(0, whole * topInset + boxH - height)
  })
  /** A list that gives its drags to the island first has nothing to show below its edge. */
  const listEnd = useDerivedValue(() =>
    becomesWhole && frame.get().whole < 0.999 ? 0 : below.get(),
  )

  const panel = useAnimatedStyle(() => {
    const {left, right, bottom, height} = frame.get()
    const transform = [{translateY: shift.get()}]
    const opacity = slideUp ? 1 : fade(progress.get(), FROM_BAR)
    return {...corners.get(), left, right, bottom, height, opacity, transform}
  })
  const clip = useAnimatedStyle(() => ({
    ...corners.get(),
    pointerEvents: atRest.get() ? 'auto' : 'none',
  }))
  // The content is laid out once. It keeps its place on the screen while the panel opens around it.
  const content = useAnimatedStyle(() => {
    const {left, whole} = frame.get()
    const there = slideUp ? 1 : fade(progress.get(), CONTENT_IN)
    return {
      opacity: there * (1 - fade(exitGrow.get(), contentOut)),
      transform: [{translateX: ISLAND_SIDE - left}, {translateY: whole * topInset}],
    }
  })
  const field = useAnimatedStyle(() => {
    const now = frame.get()
    const drop = fieldDrop(form, now, Math.abs(keyboard.get()))
    return {transform: [{translateX: ISLAND_SIDE - now.left}, {translateY: drop}]}
  })
  const mark = useAnimatedStyle(() => {
    const {bottom, height, whole} = frame.get()
    return {
      bottom: bottom + height + 2,
      opacity: topMarkOpacity(progress.get(), whole),
      transform: [{translateY: shift.get()}],
    }
  })
  const layer = useAnimatedStyle(() => ({opacity: presence.get()}))

  return {below, listEnd, corners, panel, clip, content, field, mark, layer}
}

/** Here the panel takes the place of what it grows from, and gives it back. */
const FROM_BAR = [0, 0.1] as const
/** The content comes while the panel opens, between these values of its progress. */
const CONTENT_IN = [0.3, 0.8] as const

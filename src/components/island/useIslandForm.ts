import {useEffect, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {useSharedValue, withTiming} from 'react-native-reanimated'
import {BAR_GAP, PILL_SIDE, SPINE} from '@/components/spine/geometry'
import {SCREEN_CORNER} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useDropSky} from '@/state/shell/bar-metrics/space-player'
import {barRest} from '@/state/shell/spine/bar-rest'
import type {IslandLook} from './look'
import {ISLAND_SIDE, SHEET_GAP, SKY} from './measures'
import type {IslandForm, IslandOrigin} from './shape'

/** The least that an island whose content has no height yet opens to. */
const MIN_FIT = 120

/** What an island is on this screen: what its owner wants of it, within the room that there is. */
export function useIslandForm({
  height,
  fullHeight,
  becomesWhole = false,
  sheet = false,
  aboveBar = false,
  slideUp = false,
  rises = false,
  seat = 0,
  origin,
}: IslandLook) {
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const [bar] = useState(() => barOrigin(window, insets.bottom))
  const sky = useDropSky()
  const isSheet = sheet || sky > 0

  const room = window.height - insets.top - Math.max(SKY, sky) - bar.bottom - seat
  const isFit = height === undefined
  const collapsedH = Math.min(room, height ?? 0)
  const fullH = Math.min(room, fullHeight ?? 0)
  const twoHeights = fullH > collapsedH
  const targetH = useSharedValue(isFit ? MIN_FIT : collapsedH)
  useEffect(() => {
    if (!isFit) targetH.set(withTiming(collapsedH, {duration: 240}))
  }, [isFit, collapsedH, targetH])

  const form: IslandForm = {
    becomesWhole,
    aboveBar,
    slideUp,
    rises,
    growsInPlace: twoHeights,
    collapsedH,
    fullH,
    seat,
    origin: origin ?? bar,
    barBottom: bar.bottom,
    fieldBottom: becomesWhole && !aboveBar ? Math.max(insets.bottom, ISLAND_SIDE) + 4 : bar.bottom,
    cornerOfGlass: SCREEN_CORNER > 30 ? SCREEN_CORNER : 0,
    topInset: insets.top,
    sky,
    screenH: window.height,
  }
  return {
    form,
    isSheet,
    targetH,
    /** It is as high as its content, within `room`. */
    isFit,
    room,
    width: window.width - 2 * ISLAND_SIDE,
    /** The height of its content, however much of it is seen. */
    boxH: becomesWhole
      ? window.height - insets.top - (isSheet ? Math.max(SHEET_GAP, sky) : 0)
      : Math.max(fullH, collapsedH),
  }
}

/** The spine's bar as it rests now; where it would, before it has told. */
function barOrigin(window: {width: number; height: number}, bottomInset: number): IslandOrigin {
  const {x, y, width, height} = barRest()
  if (height === 0) {
    return {left: PILL_SIDE, right: PILL_SIDE, bottom: bottomInset + BAR_GAP, height: SPINE.PILL_H}
  }
  return {left: x, right: window.width - x - width, bottom: window.height - y - height, height}
}

import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, type RefObject, useEffect, useRef, useState} from 'react'
import {type HostInstance, StyleSheet, useWindowDimensions} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {useSharedValue, withTiming} from 'react-native-reanimated'
import {InSurface} from '@/components/Button/context'
import {Layer} from '@/components/layer/Layer'
import {Shade} from '@/components/layer/Shade'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {PanelContext} from '@/components/scroll-body/panel'
import {BAR_GAP, PILL_SIDE, SPINE} from '@/components/spine/geometry'
import {atoms as a, SCREEN_CORNER, transparentifyColor, useTheme} from '@/components/theme'
import {focusReader} from '@/platform/accessibility'
import {CLIPPED} from '@/platform/clipped'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useTouchGuard} from '@/platform/touch-guard'
import {useDropSky} from '@/state/shell/bar-metrics/space-player'
import {barRest} from '@/state/shell/spine/bar-rest'
import {IslandContext} from './context'
import type {IslandHost} from './host'
import {GROW_AT, ISLAND_SIDE, SHEET_GAP, SKY} from './measures'
import type {IslandForm, IslandOrigin} from './shape'
import {useIslandMotion} from './useIslandMotion'
import {useIslandStyles} from './useIslandStyles'

export interface IslandLook {
  /** What a screen reader calls it. */
  label: string
  testID?: string
  /** Its height at rest; as high as its content without. */
  height?: number
  /** A second, larger height, to which it is lifted. */
  fullHeight?: number
  /** It can be dragged up until it fills the screen. */
  becomesWhole?: boolean
  startsWhole?: boolean
  /** Whole, it leaves a gap at the top. */
  sheet?: boolean
  /** One that becomes whole rests above the bar, and not at the screen's foot. */
  aboveBar?: boolean
  /** It comes up from below the screen. */
  slideUp?: boolean
  /** It runs to the screen's sides. */
  bleed?: boolean
  /** For a short form: the keyboard lifts it as it is, and does not cut it short. */
  rises?: boolean
  /** How far above its line it rests. */
  seat?: number
  /** What it grows out of, if not the spine's bar. */
  origin?: IslandOrigin
  /** An upward drag opens the page that belongs to it, by `openFromIsland` with the same flight. */
  growsInto?: {landing?: string; open: () => void}
  onWhole?: (whole: boolean) => void
  /** Only its edges move it, for content that scrolls by itself. */
  byEdges?: boolean
  /** Height of the bar at its foot. */
  barH?: number
  /** Its own colour, where that isn't the theme's. */
  ground?: string
  /** A field that keeps its place on the screen while the island grows around it. */
  field?: ReactNode
  children?: ReactNode
}

interface Props extends IslandLook {
  host: IslandHost
  /** It is on its way out: nothing in it can be pressed. */
  leaving: boolean
  /** What flies above it to the screen that it opens. */
  above?: ReactNode
}

/** The least that an island whose content has no height yet opens to. */
const MIN_FIT = 120
/** By then it stands, and a reader can be led into it. */
const OPEN_BY = 340

/** The panel of an island: it grows, rests, follows the finger and makes room for the keyboard. */
export function SpineIslandShell({
  host,
  leaving,
  above,
  label,
  testID,
  height,
  fullHeight,
  becomesWhole = false,
  startsWhole = false,
  sheet = false,
  aboveBar = false,
  slideUp = false,
  bleed = false,
  rises = false,
  seat = 0,
  origin,
  growsInto,
  onWhole,
  byEdges = false,
  barH = 0,
  ground: own,
  field,
  children,
}: Props) {
  const {t} = useLingui()
  const {name, scheme} = useTheme()
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const [bar] = useState(() => barOrigin(window, insets.bottom))
  const [expanded, setExpanded] = useState(false)
  const sky = useDropSky()
  const isSheet = sheet || sky > 0

  const room = window.height - insets.top - Math.max(SKY, sky) - bar.bottom - seat
  const fit = height === undefined
  const collapsedH = Math.min(room, height ?? 0)
  const fullH = Math.min(room, fullHeight ?? 0)
  const twoHeights = fullH > collapsedH
  const targetH = useSharedValue(fit ? MIN_FIT : collapsedH)
  useEffect(() => {
    if (!fit) targetH.set(withTiming(collapsedH, {duration: 240}))
  }, [fit, collapsedH, targetH])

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
  const motion = useIslandMotion({
    host,
    form,
    targetH,
    sheet: isSheet,
    bleed,
    startsWhole,
    barH,
    byEdges,
    onGrowIntoPage: growsInto?.open,
    drag: {
      becomesWhole,
      growsIntoPage: growsInto !== undefined,
      expandable: twoHeights,
      liftRoom: twoHeights ? fullH - collapsedH : 0,
    },
    onSettled: whole => onWhole?.(whole),
    onExpanded: setExpanded,
  })
  const {values, atRest, pan, dragging, holds} = motion

  const boxH = becomesWhole
    ? window.height - insets.top - (isSheet ? Math.max(SHEET_GAP, sky) : 0)
    : twoHeights
      ? fullH
      : collapsedH
  const look = useIslandStyles({
    host,
    motion,
    form,
    boxH,
    sheet: isSheet,
    flying: above !== undefined,
  })

  const panelView = useRef<HostInstance>(null)
  useIslandOnPhone(panelView, leaving)

  const guard = useTouchGuard(() => dragging.get() || !atRest.get())
  const expandWhole = becomesWhole ? () => motion.settleWhole(1) : undefined
  const expand = () => {
    if (twoHeights && !expanded) motion.settleLift(true)
  }
  const island = {
    full: values.full,
    below: look.below,
    listEnd: look.listEnd,
    expandWhole,
    expanded,
    expand,
  }
  const panel = {
    pan,
    dragging,
    holds,
    scrolled: values.scrolled,
    sharesDrags: becomesWhole,
    growsFirst: twoHeights && !expanded,
    growAt: GROW_AT,
    grow: expandWhole ?? expand,
  }

  const {ground, rule} = SHEET_INKS[name].plain
  const width = window.width - 2 * ISLAND_SIDE
  return (
    <Layer isOpen={!leaving} leave={host.dismiss}>
      <Animated.View
        {...(guard as object)}
        style={[a.absolute, a.inset_0, a.overflow_hidden, look.layer]}
      >
        <Shade shown={host.progress} label={t`Close`} onPress={() => host.close()} />
        <Animated.View style={[styles.mark, look.mark]} />
        <GestureDetector gesture={pan}>
          <Animated.View
            ref={panelView as never}
            role="dialog"
            aria-modal
            aria-label={label}
            accessibilityViewIsModal
            tabIndex={-1}
            testID={testID}
            style={[styles.panel, {backgroundColor: own ?? ground}, look.panel]}
          >
            <Animated.View style={[a.absolute, a.inset_0, CLIPPED, look.clip, look.touches]}>
              <IslandContext.Provider value={island}>
                <PanelContext.Provider value={panel}>
                  <InSurface.Provider value={scheme === 'dark'}>
                    <Animated.View
                      onLayout={event => {
                        if (!fit) return
                        const natural = Math.min(room, event.nativeEvent.layout.height)
                        targetH.set(
                          host.progress.get() > 0.5
                            ? withTiming(natural, {duration: 200})
                            : natural,
                        )
                      }}
                      style={[
                        styles.content,
                        {width},
                        fit ? {maxHeight: room} : {height: boxH},
                        look.content,
                      ]}
                    >
                      {children}
                    </Animated.View>
                    {field && (
                      <Animated.View style={[styles.field, {width}, look.field]}>
                        <LinearGradient
                          colors={[transparentifyColor(ground, 0), ground]}
                          locations={[0, 0.35]}
                          style={styles.fieldGround}
                        />
                        {field}
                      </Animated.View>
                    )}
                  </InSurface.Provider>
                </PanelContext.Provider>
              </IslandContext.Provider>
            </Animated.View>
            {scheme === 'dark' && (
              <Animated.View style={[styles.rim, {borderColor: rule}, look.rim]} />
            )}
          </Animated.View>
        </GestureDetector>
        {above}
      </Animated.View>
    </Layer>
  )
}

/** While it is open, the screen reader and the keyboard are the island's. */
function useIslandOnPhone(panel: RefObject<HostInstance | null>, leaving: boolean) {
  useEnableKeyboardController(!leaving)
  useEffect(() => {
    if (leaving) return dismissKeyboard()
    const timer = setTimeout(() => focusReader(panel), OPEN_BY)
    return () => clearTimeout(timer)
  }, [panel, leaving])
}

/** The spine's bar as it rests now; where it would, before it has told. */
function barOrigin(window: {width: number; height: number}, bottomInset: number): IslandOrigin {
  const {x, y, width, height} = barRest()
  if (height === 0) {
    return {left: PILL_SIDE, right: PILL_SIDE, bottom: bottomInset + BAR_GAP, height: SPINE.PILL_H}
  }
  return {left: x, right: window.width - x - width, bottom: window.height - y - height, height}
}

const styles = StyleSheet.create({
  mark: {
    position: 'absolute',
    alignSelf: 'center',
    width: 36,
    height: 4,
    borderRadius: 2,
    backgroundColor: '#FFF',
    pointerEvents: 'none',
  },
  panel: {
    position: 'absolute',
    borderCurve: 'continuous',
    outlineWidth: 0,
    outlineStyle: 'solid',
    boxShadow: '0 10px 34px rgba(0,0,0,0.22)',
  },
  rim: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    borderWidth: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
  content: {position: 'absolute', top: 0, left: 0},
  field: {position: 'absolute', bottom: 0, left: 0},
  // What scrolls behind the field fades out under it.
  fieldGround: {
    position: 'absolute',
    top: -20,
    right: -ISLAND_SIDE,
    bottom: -60,
    left: -ISLAND_SIDE,
    pointerEvents: 'none',
  },
})

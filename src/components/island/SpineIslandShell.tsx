import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, type RefObject, useEffect, useRef, useState} from 'react'
import {type HostInstance, StyleSheet} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {type SharedValue, useAnimatedStyle, withTiming} from 'react-native-reanimated'
import {InSurface} from '@/components/Button/context'
import {Layer} from '@/components/layer/Layer'
import {Shade} from '@/components/layer/Shade'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {PanelContext} from '@/components/scroll-body/panel'
import {atoms as a, transparentifyColor, useTheme} from '@/components/theme'
import {focusReader} from '@/platform/accessibility'
import {CLIPPED} from '@/platform/clipped'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useTouchGuard} from '@/platform/touch-guard'
import {IslandContext} from './context'
import type {IslandHost} from './host'
import type {IslandLook} from './look'
import {GROW_AT, ISLAND_SIDE} from './measures'
import type {IslandFrame} from './shape'
import {useIslandForm} from './useIslandForm'
import {useIslandMotion} from './useIslandMotion'
import {useIslandStyles} from './useIslandStyles'

interface Props extends IslandLook {
  host: IslandHost
  name: string
  /** It is on its way out: nothing in it can be pressed. */
  leaving: boolean
  /** What flies above it to the screen that it opens. */
  above?: ReactNode
}

/** By then it stands, and a reader can be led into it. */
const OPEN_BY = 340

/** The panel of an island: it grows, rests, follows the finger and makes room for the keyboard. */
export function SpineIslandShell({host, name: ownName, leaving, above, ...look}: Props) {
  const {label, testID, becomesWhole = false, growsInto, onWhole, field, children} = look
  const {t} = useLingui()
  const {name, scheme} = useTheme()
  const [expanded, setExpanded] = useState(false)
  const {form, isSheet, targetH, isFit, room, width, boxH} = useIslandForm(look)
  const {growsInPlace: twoHeights, collapsedH, fullH} = form
  const motion = useIslandMotion({
    host,
    form,
    targetH,
    sheet: isSheet,
    bleed: look.bleed ?? false,
    startsWhole: look.startsWhole ?? false,
    barH: look.barH ?? 0,
    byEdges: look.byEdges ?? false,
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
  const moving = useIslandStyles({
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
    below: moving.below,
    listEnd: moving.listEnd,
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
  return (
    <Layer name={ownName} isOpen={!leaving} leave={host.dismiss}>
      <Animated.View
        {...(guard as object)}
        style={[a.absolute, a.inset_0, a.overflow_hidden, moving.layer]}
      >
        <Shade shown={host.progress} label={t`Close`} onPress={() => host.close()} />
        <Animated.View style={[styles.mark, moving.mark]} />
        <GestureDetector gesture={pan}>
          <Animated.View
            ref={panelView as never}
            role="dialog"
            aria-modal
            aria-label={label}
            accessibilityViewIsModal
            tabIndex={-1}
            testID={testID}
            style={[styles.panel, {backgroundColor: look.ground ?? ground}, moving.panel]}
          >
            <Animated.View style={[a.absolute, a.inset_0, CLIPPED, moving.clip]}>
              <IslandContext.Provider value={island}>
                <PanelContext.Provider value={panel}>
                  <InSurface.Provider value={scheme === 'dark'}>
                    <Animated.View
                      onLayout={event => {
                        if (!isFit) return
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
                        isFit ? {maxHeight: room} : {height: boxH},
                        moving.content,
                      ]}
                    >
                      {children}
                    </Animated.View>
                    {field && (
                      <Animated.View style={[styles.field, {width}, moving.field]}>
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
              <Rim color={rule} frame={motion.frame} corners={moving.corners} />
            )}
          </Animated.View>
        </GestureDetector>
        {above}
      </Animated.View>
    </Layer>
  )
}

interface RimProps {
  color: string
  frame: SharedValue<IslandFrame>
  corners: ReturnType<typeof useIslandStyles>['corners']
}

/** On a dark screen no shadow shows where the panel ends. */
function Rim({color, frame, corners}: RimProps) {
  const look = useAnimatedStyle(() => ({...corners.get(), opacity: 1 - frame.get().whole}))
  return <Animated.View style={[styles.rim, {borderColor: color}, look]} />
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

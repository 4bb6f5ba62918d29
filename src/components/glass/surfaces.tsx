/*
 * Builds glass surfaces in layers: a blurred backdrop, a tint over it, the content and, on some, a
 * rim on top. Each surface asks the same hook whether the platform's glass is active; where it is,
 * the backdrop becomes a native glass view, and the shadows and the ordinary rim are left out.
 * Elsewhere a frost blur takes its place, with shadow and rim from the tokens. The shadow sits on
 * an outer view and the clipping on an inner one, since a view that clips its overflow cuts off
 * its own shadow on iOS. The dusk glass stands apart: a fixed translucent body without any blur.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {Frost} from './Frost'
import {nativeGlassViews, useNativeGlassActive} from './native'
import {DUSK_GLASS, edgeLook, GLASS_LIFT, OVER_VIDEO_TINT, TINT} from './tokens'

/**
 * A layer with this style fills its parent and lets touches through, so one drawn over the content
 * does not swallow its presses.
 */
const FILL = [a.absolute, a.inset_0, a.pointer_events_none]

/** Keeps what stands on glass legible where a video is bright and no blur can be had. */
const VIDEO_SHADE = 'rgba(20,20,24,0.46)'

const useIsLight = () => useTheme().name === 'light'

interface BackdropProps {
  overVideo?: boolean
  /**
   * Only the frost takes it; the platform's glass sets its own strength.
   */
  intensity: number
  radius: number
}

/** What lies behind a glass surface, blurred. The first layer in a clipping view of the same radius. */
export function SpineGlass({overVideo = false, intensity, radius}: BackdropProps) {
  const light = useIsLight()
  const scheme = light && !overVideo ? 'light' : 'dark'
  // The hook runs first on every render. Should it be true while there are no native views, the
  // value is still falsy and the frost below is drawn.
  const native = useNativeGlassActive() && nativeGlassViews()
  if (native)
    return (
      <native.GlassView
        glassEffectStyle="regular"
        colorScheme={scheme}
        style={[FILL, {borderRadius: radius}]}
      />
    )
  // The shade has no radius of its own, so its corners rely on the clipping parent.
  return (
    <>
      <Frost
        tint={scheme}
        intensity={intensity}
        style={[FILL, a.overflow_hidden, {borderRadius: radius}]}
      />
      {overVideo && <View style={[FILL, {backgroundColor: VIDEO_SHADE}]} />}
    </>
  )
}

interface EdgeProps {
  radius: number
  overVideo?: boolean
  crisp?: boolean
  /** Drawn even where the platform's glass has an edge of its own. */
  solid?: boolean
}

/** The rim of a glass surface. */
export function GlassEdge({radius, overVideo = false, crisp = false, solid = false}: EdgeProps) {
  const light = useIsLight()
  const native = useNativeGlassActive()
  if (native && !solid) return null
  // The outline is split off because a second view draws it, one point larger on each side. Its
  // radius grows by the same point to keep the curves parallel: 18 becomes 19. As it reaches
  // outside its parent, the edge must not be put inside a clipping view.
  const {outline, ...rim} = edgeLook(light && !overVideo, crisp)
  return (
    <>
      {outline && (
        <View
          style={[
            a.absolute,
            a.pointer_events_none,
            {top: -1, right: -1, bottom: -1, left: -1, borderRadius: radius + 1},
            {borderWidth: StyleSheet.hairlineWidth, borderColor: outline},
          ]}
        />
      )}
      <View style={[FILL, {borderRadius: radius}, rim]} />
    </>
  )
}

interface IslandProps {
  height: number
  radius?: number
  overVideo?: boolean
  lift?: boolean | 'soft'
  crisp?: boolean
  edge?: boolean
  children?: ReactNode
}

export function IslandGlass({
  height,
  radius: given,
  overVideo = false,
  lift = true,
  crisp = false,
  edge = true,
  children,
}: IslandProps) {
  // Half the height gives a pill or a circle, so 36 yields 18. A given radius of 0 is kept, since
  // only null and undefined fall back.
  const radius = given ?? height / 2
  const light = useIsLight()
  const native = useNativeGlassActive()
  // A soft lift is the same in every theme. With `lift` false a shadow is still picked here, but
  // the style below drops it.
  const shadow = lift === 'soft' ? GLASS_LIFT.soft : light ? GLASS_LIFT.light : GLASS_LIFT.dark
  return (
    <View style={[{height, borderRadius: radius}, lift !== false && !native && shadow]}>
      <View style={[a.absolute, a.inset_0, a.overflow_hidden, {borderRadius: radius}]}>
        <SpineGlass overVideo={overVideo} intensity={14} radius={radius} />
        {!overVideo && <View style={[FILL, {backgroundColor: light ? TINT.light : TINT.dark}]} />}
        {children}
      </View>
      {edge && <GlassEdge radius={radius} overVideo={overVideo} crisp={crisp} />}
    </View>
  )
}

interface CardProps {
  radius: number
  overVideo?: boolean
  /**
   * Applied last on the outer view, so it can override the shadow there; the inner view keeps
   * clipping by `radius`.
   */
  style?: ViewStyle
  children?: ReactNode
}

/** A glass card, as high as its content. */
export function GlassCard({radius, overVideo = false, style, children}: CardProps) {
  const light = useIsLight()
  const native = useNativeGlassActive()
  // Unlike the island, a card is tinted over a video too, on top of whatever shade the backdrop
  // has already laid there.
  const tint = overVideo ? OVER_VIDEO_TINT : light ? TINT.light : TINT.dark
  return (
    <View
      style={[
        !native && (light ? GLASS_LIFT.soft : GLASS_LIFT.dark),
        {borderRadius: radius},
        style,
      ]}
    >
      <View style={[a.overflow_hidden, a.flex_grow, a.flex_shrink, {borderRadius: radius}]}>
        <SpineGlass overVideo={overVideo} intensity={14} radius={radius} />
        <View style={[FILL, {backgroundColor: tint}]} />
        {children}
      </View>
    </View>
  )
}

interface GroupProps {
  /** How near two glass views come before the platform's glass runs together. */
  spacing?: number
  style?: ViewStyle
  children?: ReactNode
}

/** For phones whose system has glass of its own; on Android each surface draws its glass itself. */
export function GlassGroup({spacing = 12, style, children}: GroupProps) {
  const active = useNativeGlassActive()
  // False or undefined where there is nothing to group with; a plain view then takes the same
  // style, and `spacing` has no effect.
  const Container = active && nativeGlassViews()?.GlassContainer
  if (!Container) return <View style={style}>{children}</View>
  return (
    <Container spacing={spacing} style={style}>
      {children}
    </Container>
  )
}

/** The games edition's dark surfaces are of dusk glass, where the platform has none of its own. */
export const usesDuskGlass = (
  {native, light}: {native: boolean; light: boolean},
  games = IS_GAMES_APP,
) => games && !native && !light

export function DuskGlass({
  height,
  edge = true,
  children,
}: {
  height: number
  edge?: boolean
  children?: ReactNode
}) {
  const {body, rim, rimTop, rimWidth} = DUSK_GLASS
  // Also the height of the clip around the brighter rim. That rim is drawn at full height inside
  // it, so only its upper half shows: at a height of 36 the clip ends at 18, just where the round
  // ends are widest.
  const borderRadius = height / 2
  return (
    <View
      testID="duskGlass"
      style={[a.overflow_hidden, {height, borderRadius, backgroundColor: body}]}
    >
      {children}
      {edge && (
        <>
          <View
            testID="duskGlassRim"
            style={[FILL, {borderRadius, borderWidth: rimWidth, borderColor: rim}]}
          />
          <View
            testID="duskGlassRimTopClip"
            style={[
              a.absolute,
              a.pointer_events_none,
              a.overflow_hidden,
              {top: 0, left: 0, right: 0, height: borderRadius},
            ]}
          >
            <View
              testID="duskGlassRimTop"
              style={{height, borderRadius, borderWidth: rimWidth, borderColor: rimTop}}
            />
          </View>
        </>
      )}
    </View>
  )
}

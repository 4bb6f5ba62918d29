import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet} from 'react-native'
import {transparentifyColor, useTheme} from '@/components/theme'
import {GROUND_FADE, groundTint, topGroundColors} from './tint'

const styles = StyleSheet.create({
  top: {position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none'},
  rest: {position: 'absolute', bottom: 0, pointerEvents: 'none'},
})

/** Content that scrolls under the status bar fades out in it. */
export function TopGround({height, ...own}: {height: number; tint?: string; most?: number}) {
  const {tint, most} = {...groundTint(useTheme().name, false), ...own}
  return (
    <LinearGradient
      colors={topGroundColors(tint, most)}
      locations={[0, 0.3, 0.65, 1]}
      style={[styles.top, {height: height + GROUND_FADE}]}
    />
  )
}

const TITLE_FADE = 14

/** The same under a title, which must stay readable: it covers all but its last edge. */
export function TitleGround({height}: {height: number}) {
  const {backgroundColor} = useTheme().atoms.bg
  return (
    <LinearGradient
      colors={[backgroundColor, backgroundColor, transparentifyColor(backgroundColor, 0)]}
      locations={[0, 1 - TITLE_FADE / height, 1]}
      style={[styles.top, {height}]}
    />
  )
}

/** A denser ground for bars that float over pictures. The app's own bars take `TitleGround`. */
export function TopBlur({height}: {height: number}) {
  const {backgroundColor} = useTheme().atoms.bg
  const at = (alpha: number) => transparentifyColor(backgroundColor, alpha)
  return (
    <LinearGradient
      colors={[at(0.72), at(0.6), at(0.25), at(0)]}
      locations={[0, 0.45, 0.8, 1]}
      style={[styles.top, {height}]}
    />
  )
}

interface RestGroundProps {
  height: number
  overVideo: boolean
  /** How far it reaches beyond its parent at both sides. */
  side: number
}

/** What scrolls behind a resting input field fades out under it. */
export function RestGround({height, overVideo, side}: RestGroundProps) {
  const {tint, most} = groundTint(useTheme().name, overVideo)
  const [strong, middle, , none] = topGroundColors(tint, most)
  return (
    <LinearGradient
      colors={[none, middle, strong]}
      locations={[0, 0.35, 0.8]}
      style={[styles.rest, {height, left: -side, right: -side}]}
    />
  )
}

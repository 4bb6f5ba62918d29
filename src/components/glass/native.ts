import type {ComponentType, ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {createStore} from '@/base/store'

interface Base {
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

export type BlurTint = 'light' | 'dark'

interface NativeGlassViews {
  GlassView: ComponentType<
    Base & {
      isInteractive?: boolean
      glassEffectStyle?: 'regular' | 'clear'
      colorScheme?: 'light' | 'dark'
    }
  >
  /** Merges the glass of the glass views inside it. */
  GlassContainer?: ComponentType<Base & {spacing?: number}>
  /** Blurs what lies under it, by a strength from 0 to 100. It is made to be animated. */
  BlurView?: ComponentType<Base & {tint?: BlurTint; animatedProps: {intensity?: number}}>
}

/**
 * The platform's own glass, and whether it is switched on. Android has none: every surface then draws
 * its own layers. A platform that has it sets its views here at start.
 */
export const nativeGlass = createStore<{views?: NativeGlassViews; on: boolean}>({on: true})

export const nativeGlassViews = () => nativeGlass.get().views

export const useNativeGlassActive = () => nativeGlass.useValue(({views, on}) => on && !!views)

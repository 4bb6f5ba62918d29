/*
 * Draws a gradient from the tokens behind its children, `sky` unless another is named.
 */
import {LinearGradient, type LinearGradientPoint} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {type GradientName, tokens} from './tokens'

interface Props {
  style?: StyleProp<ViewStyle>
  gradient?: GradientName
  start?: LinearGradientPoint
  end?: LinearGradientPoint
  children?: ReactNode
}

type Colors = [string, string, ...string[]]
/**
 * Keyed by the token's own `values` array, so a gradient's list is built once and later renders
 * pass the same array instead of a fresh one.
 */
const colorLists = new WeakMap<object, Colors>()

function colorsOf(name: GradientName): Colors {
  const {values} = tokens.gradients[name]
  // The cast to `Colors` promises two entries or more, which only this check ensures.
  if (values.length < 2) throw new Error('Gradient must have at least 2 colors')
  const colors = colorLists.get(values) ?? (values.map(([, color]) => color) as Colors)
  colorLists.set(values, colors)
  return colors
}

export function LinearGradientBackground({style, gradient = 'sky', start, end, children}: Props) {
  return (
    <LinearGradient colors={colorsOf(gradient)} start={start} end={end} style={style}>
      {children}
    </LinearGradient>
  )
}

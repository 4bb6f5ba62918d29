import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useContext} from 'react'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {atoms as a, transparentifyColor, useTextScale, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {UnderSearch} from '../search/under'

export const HEAD_H = 56
export const FACE = 36
/** Over so much the messages fade out, half of it under the head. */
export const FADE = 16

/** A name, and the line below it. */
const WORDS = 42

/** What the head of a conversation takes at the top of its page. */
export const useChatHeadHeight = () =>
  useSafeAreaInsets().top + Math.max(HEAD_H, WORDS * useTextScale())

interface Props {
  /** What a press on the face and the name does, and how it is called. */
  onPress?: () => void
  label?: string
  /** What its label hides from a screen reader. */
  state?: string
  /** At the end of the head. */
  menu?: ReactNode
  children: ReactNode
}

/** Floats over the messages, which fade out under it. */
export function HeadFrame({onPress, label, state, menu, children}: Props) {
  const reading = useReading()
  const {top} = useSafeAreaInsets()
  const height = useChatHeadHeight()
  const inner = [reading.row, a.flex_1, a.align_center, {gap: 10, minHeight: 44}]
  return (
    <View
      aria-hidden={useContext(UnderSearch)}
      pointerEvents="box-none"
      style={[a.absolute, a.top_0, a.left_0, a.right_0, a.z_10, {paddingTop: top}]}
    >
      <Ground height={height} />
      <View style={[reading.row, a.align_center, a.px_lg, a.gap_2xs, {height: height - top}]}>
        <Layout.Header.BackButton />
        {onPress ? (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={label}
            accessibilityValue={state ? {text: state} : undefined}
            onPress={onPress}
            style={({pressed}) => [inner, pressed && {opacity: 0.7}]}
          >
            {children}
          </Pressable>
        ) : (
          <View style={inner}>{children}</View>
        )}
        {menu}
      </View>
    </View>
  )
}

/** Names and messages never stand on one another: it is closed as far as what stands on it reaches. */
export function Ground({height}: {height: number}) {
  const {backgroundColor} = useTheme().atoms.bg
  const total = height + FADE
  return (
    <LinearGradient
      colors={[backgroundColor, backgroundColor, transparentifyColor(backgroundColor, 0)]}
      locations={[0, (height - FADE / 2) / total, 1]}
      style={[a.absolute, a.top_0, a.left_0, a.right_0, a.pointer_events_none, {height: total}]}
    />
  )
}

/** Over a conversation that could not be opened. */
export const ChatHeadPlain = ({title}: {title: string}) => (
  <HeadFrame>
    <Layout.Header.TitleText>{title}</Layout.Header.TitleText>
  </HeadFrame>
)

/** As long as nobody knows whose head it is. */
export function ChatHeadLoading() {
  const {atoms} = useTheme()
  const round = {width: FACE, height: FACE, borderRadius: FACE / 2}
  return (
    <HeadFrame>
      <View style={[atoms.bg_contrast_50, round]} />
      <View style={[atoms.bg_contrast_50, a.rounded_sm, {width: 120, height: 14}]} />
    </HeadFrame>
  )
}

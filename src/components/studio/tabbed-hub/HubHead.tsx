import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useRef} from 'react'
import {Pressable, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {TinyChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/TinyChevronBottom'
import {PageTitle} from '@/components/kit/PageTitle'
import {useRow} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  title: string
  /** Whose store it is, where that is not one's own. */
  storeName?: string
  /** The first screen of a seat has no way back. */
  isFirst: boolean
  /** The tab in front is on a page of its own, and takes the way back. */
  onBack?: () => void
  onPressTitle: () => void
  right?: ReactNode
}

/** A hub's title, which leads to the other rooms, and what stands across from it. */
export function HubHead({title, storeName, isFirst, onBack, onPressTitle, right}: Props) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const row = useRow()
  const changed = useFadeIn(title)
  const hint = t`Shows the other rooms`
  const isInside = !!onBack
  const aside = useAnimatedStyle(() => ({opacity: withTiming(isInside ? 0 : 1, FADE)}), [isInside])
  const tools = right && (
    <Animated.View aria-hidden={isInside} style={[aside, isInside && a.pointer_events_none]}>
      {right}
    </Animated.View>
  )
  if (isFirst && !onBack) {
    return (
      <Animated.View style={changed}>
        <PageTitle title={title} action={tools} onPress={onPressTitle} hint={hint} />
      </Animated.View>
    )
  }
  return (
    <Layout.Header.Outer noBottomBorder>
      <Layout.Header.BackButton
        onPress={event => {
          if (!onBack) return
          event.preventDefault()
          onBack()
        }}
      />
      <Layout.Header.Content>
        <Animated.View style={changed}>
          <Pressable
            role="button"
            accessibilityHint={hint}
            hitSlop={10}
            onPress={onPressTitle}
            style={({pressed}) => [row, a.align_center, a.gap_xs, pressed && {opacity: 0.6}]}
          >
            <Layout.Header.TitleText style={a.flex_shrink}>{title}</Layout.Header.TitleText>
            <Down width={10} fill={text_contrast_medium.color} />
          </Pressable>
          {storeName && <Layout.Header.SubtitleText>{storeName}</Layout.Header.SubtitleText>}
        </Animated.View>
      </Layout.Header.Content>
      {tools && <View style={[row, a.align_center]}>{tools}</View>}
    </Layout.Header.Outer>
  )
}

const FADE = {duration: 160}

/** What takes the place of something else comes in softly. */
function useFadeIn(what: string) {
  const opacity = useSharedValue(1)
  const before = useRef(what)
  useEffect(() => {
    if (before.current === what) return
    before.current = what
    opacity.set(0)
    opacity.set(withTiming(1, FADE))
  }, [what, opacity])
  return useAnimatedStyle(() => ({opacity: opacity.get()}))
}

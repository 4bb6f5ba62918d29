/*
 * Draws the bar over a text: a row of buttons, and under them a thin line that tells how far one
 * has read. Its position comes as a shared value and its progress as a store to which the line
 * alone subscribes, so neither scrolling nor reading on draws the buttons anew. The screen that
 * owns the text supplies both, together with what the buttons do.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {type Store, useStore} from '@/base/store'
import {Bookmark} from '@/components/icons/Bookmark'
import {MirvakBack} from '@/components/icons/MirvakBack'
import {MirvakSavedGlyph as Saved} from '@/components/icons/MirvakSavedGlyph'
import {Share_Stroke2_Corner0_Rounded as Share} from '@/components/icons/Share'
import {TextSize_Stroke2_Corner0_Rounded as Letters} from '@/components/icons/TextSize'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {Paper} from './look'
import {HEAD_HEIGHT} from './metrics'
import {ReadingProgressBar} from './ReadingProgressBar'

interface Props {
  paper: Paper
  /** 0 while it is there, 1 when it has left. Its line stays in sight. */
  away: SharedValue<number>
  /** Nothing until it is known. */
  progress: Store<number | undefined>
  /** What can't be shared or saved has no button for it. */
  onShare?: () => void
  /**
   * Called for saving and for removing alike; isSaved changes just the icon, the label and the
   * selected state.
   */
  onSave?: () => void
  isSaved?: boolean
  onSettings: () => void
}

/** Leaves as one reads on, and comes back with the finger. */
export function ReaderHead({
  paper,
  away,
  progress,
  onShare,
  onSave,
  isSaved = false,
  onSettings,
}: Props) {
  const {t} = useLingui()
  const {row, mirror} = useReading()
  const goBack = useGoBack()
  const moved = useAnimatedStyle(() => ({
    transform: [{translateY: -away.get() * (HEAD_HEIGHT - LINE)}],
  }))
  const icon = {size: 24, fill: paper.ink}
  return (
    <Animated.View style={[styles.head, {backgroundColor: paper.bg}, moved]}>
      <View style={[row, a.flex_1, a.align_center, a.px_sm]}>
        <HeadButton label={t`Go back`} onPress={() => goBack()}>
          <MirvakBack {...icon} style={mirror} />
        </HeadButton>
        <View style={a.flex_1} />
        {onShare && (
          <HeadButton label={t`Share this text`} onPress={onShare}>
            <Share {...icon} />
          </HeadButton>
        )}
        {onSave && (
          <HeadButton
            label={isSaved ? t`Remove from your shelf` : t`Save to your shelf`}
            isOn={isSaved}
            onPress={onSave}
          >
            {isSaved ? <Saved size={24} color={paper.ink} /> : <Bookmark {...icon} />}
          </HeadButton>
        )}
        <HeadButton label={t`Letters and paper`} onPress={onSettings}>
          <Letters {...icon} />
        </HeadButton>
      </View>
      <Progress progress={progress} paper={paper} />
    </Animated.View>
  )
}

/**
 * Both forms of the line and the way the bar travels use this height. Were they to differ, a strip
 * of the buttons would stay in sight or part of the line would go.
 */
const LINE = 2

/** Follows by itself, so that nothing else is drawn anew while one reads. */
function Progress({progress, paper}: Pick<Props, 'progress' | 'paper'>) {
  const share = useStore(progress)
  // Unknown is not the same as 0: the bare track holds the place at the same height, so the
  // buttons don't shift when the number comes.
  if (share === undefined) return <View style={{height: LINE, backgroundColor: paper.line}} />
  return <ReadingProgressBar progress={share} height={LINE} trackColor={paper.line} />
}

interface ButtonProps {
  label: string
  isOn?: boolean
  onPress: () => void
  children: ReactNode
}

/**
 * The children are icons without words, so the label is what a screen reader has to say. Without
 * isOn the button makes no claim about being selected.
 */
const HeadButton = ({label, isOn, onPress, children}: ButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    aria-selected={isOn}
    onPress={onPress}
    style={({pressed}) => [styles.button, pressed && {opacity: 0.5}]}
  >
    {children}
  </Pressable>
)

/**
 * The head lies over the text and takes no room in the layout. What must not begin beneath it has
 * to leave HEAD_HEIGHT free by itself.
 */
const styles = StyleSheet.create({
  head: {position: 'absolute', top: 0, left: 0, right: 0, height: HEAD_HEIGHT, zIndex: 10},
  button: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
})

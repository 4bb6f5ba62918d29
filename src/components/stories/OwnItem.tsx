import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedProps, useSharedValue, withTiming} from 'react-native-reanimated'
import Svg, {Circle} from 'react-native-svg'
import {statusColors, useTheme} from '@/components/theme'
import type {StoryAuthorSummary} from '@/lib/stories/api/stories'
import {showAlert} from '@/platform/alert'
import {useSession} from '@/state/session'
import {storyOnItsWay} from '@/state/stories/on-its-way'
import {keptStories} from '@/state/stories/publish/kept'
import {StoryFace} from './StoryFace'
import {CreateBadge} from './TrayButton'
import {TrayItem} from './TrayRow'
import {useTrayStyles} from './tray-styles'
import {useStoryFaceFlight} from './useStoryFaceFlight'

interface Props {
  /** Without one there is nothing to open yet: the face opens the camera, too. */
  story?: StoryAuthorSummary
  onCamera: () => void
}

/** Apart, as the compiler keeps nothing of a view that imports by itself. */
const goOnSending = () => void import('@/state/stories/publish/publish').catch(() => {})

/** One's own face: its stories, one that is on its way, and the way to a new one. */
export function OwnItem({story, onCamera}: Props) {
  const {t} = useLingui()
  const theme = useTheme()
  const {m} = useTrayStyles()
  const {did} = useSession().currentAccount ?? {}
  const sent = storyOnItsWay.useValue()
  const {faceRef, open} = useStoryFaceFlight(did)
  useEffect(() => {
    // What was on its way as the app ended goes on. The code that sends it comes for that alone.
    if (did && keptStories(did).length) goOnSending()
  }, [did])

  const failed = sent?.failed ?? 0
  const areSeveral = failed > 1
  const notSent = areSeveral
    ? t`${plural(failed, {one: '# story was not sent', other: '# stories were not sent'})}`
    : t`Your story was not sent`
  const askAgain = () =>
    showAlert(
      notSent,
      areSeveral
        ? t`They are kept until you try again or discard them.`
        : t`It is kept until you try again or discard it.`,
      [
        {text: t`Try again`, onPress: sent?.retry},
        {
          text: areSeveral ? t({message: 'Discard all', context: 'Stories'}) : t`Discard`,
          style: 'destructive',
          onPress: sent?.discard,
        },
        {text: t`Cancel`, style: 'cancel'},
      ],
    )
  const [label, spoken, press] = failed
    ? [t({message: 'Not sent', context: 'A story'}), notSent, askAgain]
    : story
      ? [t`You`, t`Your stories`, open]
      : [t`You`, sent ? t`Your story is being sent` : t`New story`, sent ? () => {} : onCamera]
  return (
    <TrayItem
      fades
      label={label}
      labelStyle={failed > 0 && {color: statusColors(theme).danger}}
      name={spoken}
      onPress={press}
      seated={story || sent ? <CreateBadge onPress={onCamera} /> : <CreateBadge />}
    >
      <StoryFace
        did="you"
        ring={m.ring}
        plain={!story}
        seen={!story?.hasUnread}
        pictureRef={faceRef}
      >
        {sent && <ProgressRing size={m.ring} progress={sent.progress} hasFailed={failed > 0} />}
      </StoryFace>
    </TrayItem>
  )
}

const AnimatedCircle = Animated.createAnimatedComponent(Circle)
const LINE = 3

interface RingProps {
  size: number
  progress: number
  hasFailed: boolean
}

/** Fills around the face while a story goes out. */
function ProgressRing({size, progress, hasFailed}: RingProps) {
  const theme = useTheme()
  const {atoms, palette} = theme
  const radius = (size - LINE) / 2
  const length = 2 * Math.PI * radius
  const at = useSharedValue(progress)
  useEffect(
    () => at.set(withTiming(hasFailed ? 1 : progress, {duration: 250})),
    [at, progress, hasFailed],
  )
  const drawn = useAnimatedProps(() => ({strokeDashoffset: length * (1 - at.get())}))
  const circle = {cx: size / 2, cy: size / 2, r: radius, fill: 'none', strokeWidth: LINE}
  return (
    <View
      role="progressbar"
      aria-valuenow={Math.round(100 * progress)}
      style={[StyleSheet.absoluteFill, styles.fromTop]}
    >
      <Svg width={size} height={size}>
        <Circle {...circle} stroke={atoms.bg_contrast_100.backgroundColor} />
        <AnimatedCircle
          {...circle}
          animatedProps={drawn}
          stroke={hasFailed ? statusColors(theme).danger : palette.primary_500}
          strokeLinecap="round"
          strokeDasharray={length}
        />
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({fromTop: {transform: [{rotate: '-90deg'}]}})

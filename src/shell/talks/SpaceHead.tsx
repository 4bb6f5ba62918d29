import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {ArrowShareRight_Stroke2_Corner2_Rounded as Share} from '@/components/icons/ArrowShareRight'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {useReading} from '@/components/kit/reading'
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {AudioBarsLive} from '@/shell/talks/kit/AudioBars'
import {useDurationTimer} from '@/shell/talks/kit/clocks'
import type {SpaceState} from '@/state/talks/space'

interface Props {
  state: SpaceState
  onMinimize: () => void
  onShare: () => void
}

/** What the talk is called, since when it runs, and before how many. */
export function SpaceHead({state, onMinimize, onShare}: Props) {
  const {t} = useLingui()
  const {row, mirror} = useReading()
  const {space, role, connectionState, isReconnecting} = state
  const isOn = connectionState === 'hosting' || connectionState === 'listening'
  const clock = useDurationTimer(isOn, space?.startedAt)
  // Whoever listens is one of them, also before the count has come.
  const viewerCount = Math.max(state.viewerCount, role === 'listener' ? 1 : 0)
  const listeners = t`${plural(viewerCount, {one: '# listening', other: '# listening'})}`
  return (
    <View>
      <View style={styles.handle} />
      <View style={[row, a.align_center, styles.head]}>
        <Round testID="spaceMinimize" label={t`Keep using the app`} onPress={onMinimize}>
          <Down width={22} fill={LIVE.white} />
        </Round>
        <View style={[a.flex_1, a.align_center]}>
          <Text emoji numberOfLines={2} accessibilityRole="header" style={styles.title}>
            {space?.title}
          </Text>
        </View>
        <Round label={t`Share the talk`} onPress={onShare}>
          <View style={mirror}>
            <Share width={20} fill={LIVE.white} />
          </View>
        </Round>
      </View>
      <View style={[row, a.align_center, a.justify_center, styles.facts]}>
        {isOn && !isReconnecting && <AudioBarsLive />}
        <Text
          testID="spaceStatus"
          accessibilityLiveRegion={isOn && !isReconnecting ? 'none' : 'polite'}
          style={[a.text_sm, a.tabular, {color: LIVE.quiet}]}
        >
          {isReconnecting
            ? t`Reconnecting…`
            : isOn
              ? `${clock} · ${listeners}`
              : connectionState === 'connecting'
                ? t`Connecting…`
                : ' '}
        </Text>
      </View>
    </View>
  )
}

interface RoundProps {
  testID?: string
  label: string
  onPress: () => void
  children: ReactNode
}

const Round = ({testID, label, onPress, children}: RoundProps) => (
  <Pressable
    testID={testID}
    role="button"
    accessibilityLabel={label}
    hitSlop={6}
    onPress={onPress}
    style={({pressed}) => [
      a.align_center,
      a.justify_center,
      styles.round,
      pressed && {opacity: 0.6},
    ]}
  >
    {children}
  </Pressable>
)

const styles = StyleSheet.create({
  handle: {
    width: 36,
    height: 4,
    borderRadius: 2,
    marginBottom: 8,
    alignSelf: 'center',
    backgroundColor: 'rgba(255,255,255,0.3)',
  },
  head: {paddingHorizontal: 12, gap: 8},
  title: {
    color: LIVE.white,
    fontSize: 18,
    lineHeight: 24,
    fontWeight: '700',
    textAlign: 'center',
  },
  facts: {gap: 8, minHeight: 24, marginTop: 4},
  round: {width: 40, height: 40, borderRadius: 20, backgroundColor: 'rgba(255,255,255,0.1)'},
})

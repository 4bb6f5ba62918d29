import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeIn, FadeOut, useAnimatedStyle, withTiming} from 'react-native-reanimated'
import {useOnce} from '@/base/useOnce'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Glass} from '@/components/live/Glass'
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {backendNow} from '@/lib/api/mirvak/clock'
import type {LivePoll} from '@/lib/live/api/streaming/polls'
import {resultOf} from '@/lib/live/polls'
import {hiddenPoll} from '@/state/live/hidden-poll'
import {useActivePollQuery, useClosePollMutation, useVoteMutation} from '@/state/live/queries/polls'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  streamId: string
  isHost: boolean
  /** While one writes. */
  isCompact: boolean
  /** How wide it may be, beside those who talk along. */
  room: number
}

/** The running poll. The room places it. */
export function PollCard(props: Props) {
  const {data: poll} = useActivePollQuery(props.streamId)
  const isHidden = hiddenPoll.useValue(id => id === poll?.id)
  const isSmall = useWindowDimensions().height < 700
  if (!poll || isHidden) return null
  return (
    <Card
      key={poll.id}
      {...props}
      poll={poll}
      isCompact={props.isCompact || isSmall}
      lines={props.isCompact ? 1 : 4}
      onHide={() => hiddenPoll.set(poll.id)}
    />
  )
}

/** So long everybody sees who won; then the picture is free again. */
const RESULT_MS = 15_000

/** Whether a time has come, told when it does. */
function useIsPast(at: number) {
  const [now, setNow] = useState(backendNow)
  useEffect(() => {
    const timer = setTimeout(
      () => setNow(Math.max(at, backendNow())),
      Math.max(0, at - backendNow()) + 50,
    )
    return () => clearTimeout(timer)
  }, [at])
  return now >= at
}

const WIDTH = 264

/** A longer question is written smaller, so that it can be read to its end. */
const LONG = 60

interface CardProps extends Props {
  poll: LivePoll
  /** How many the question may take. */
  lines: number
  onHide: () => void
}

function Card({poll, streamId, isHost, isCompact, room, lines, onHide}: CardProps) {
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const haptic = useHaptics()
  const {isBusy, once} = useOnce()
  const {mutateAsync: vote} = useVoteMutation()
  const {mutateAsync: close} = useClosePollMutation()
  const endsAt = Date.parse(poll.endsAt)
  const isOver = useIsPast(endsAt)
  const isGone = useIsPast(endsAt + RESULT_MS)
  const {total, shares, lit} = resultOf(poll, isOver)
  const {id: pollId, question, options, myVote} = poll
  useAnnounced(!isOver && t`A poll: ${question}`)
  const mayVote = !isOver && myVote == null && !isHost

  const choose = (option: number) => {
    haptic('Light')
    once(() =>
      vote({streamId, pollId, option}).catch(error =>
        Toast.showError(error, t`Your vote could not be counted.`),
      ),
    )
  }
  const leave = () => {
    if (!isHost) return onHide()
    once(() =>
      close({streamId, pollId}).catch(error =>
        Toast.showError(error, t`The poll could not be closed.`),
      ),
    )
  }
  const count = t`${plural(total, {one: '# vote', other: '# votes'})}`
  if (isGone) return null
  return (
    <Animated.View entering={FadeIn.duration(180)} exiting={FadeOut.duration(180)}>
      <Glass
        radius={20}
        style={[styles.card, isCompact && styles.compact, {width: Math.min(WIDTH, room)}]}
      >
        <View style={[StyleSheet.absoluteFill, styles.shade]} />
        <Text
          emoji
          testID="livePoll"
          accessibilityRole="header"
          numberOfLines={lines}
          style={[styles.question, question.length > LONG && styles.long, textStart]}
        >
          {question}
        </Text>
        {options.map(({text}, at) => (
          <Option
            key={at}
            testID={`pollVote${at}`}
            text={text}
            share={shares[at]!}
            isLit={at === lit}
            height={isCompact ? 34 : 36}
            onPress={mayVote && !isBusy ? () => choose(at) : undefined}
          />
        ))}
        <View style={[row, a.align_center, a.justify_between]}>
          <Text testID="pollVotes" style={styles.foot}>
            {isOver ? `${count} · ${t`Over`}` : count}
          </Text>
          <Pressable
            testID="pollClose"
            role="button"
            accessibilityLabel={isHost ? t`Close the poll` : t`Hide the poll`}
            hitSlop={12}
            onPress={leave}
            style={({pressed}) => pressed && {opacity: 0.5}}
          >
            <Cross width={14} fill={LIVE.quiet} />
          </Pressable>
        </View>
      </Glass>
    </Animated.View>
  )
}

interface OptionProps {
  testID: string
  text: string
  share: number
  isLit: boolean
  height: number
  onPress: (() => void) | undefined
}

/** A longer choice is written smaller, on two lines. */
const ONE_LINE = 20

function Option({testID, text, share, isLit, height, onPress}: OptionProps) {
  const {i18n} = useLingui()
  const {listed, row, textStart} = useReading()
  const width = useAnimatedStyle(() => ({width: withTiming(`${share * 100}%`, {duration: 260})}))
  const percent = i18n.number(share, {style: 'percent', maximumFractionDigits: 0})
  const color = {backgroundColor: isLit ? LIVE.gold : 'rgba(255,255,255,0.2)'}
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={listed([text, percent])}
      aria-selected={isLit}
      disabled={!onPress}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_sm,
        styles.option,
        {minHeight: height},
        pressed && {opacity: 0.6},
      ]}
    >
      <View style={[StyleSheet.absoluteFill, row]}>
        <Animated.View style={[color, isLit && {opacity: 0.75}, width]} />
      </View>
      <Text
        emoji
        numberOfLines={2}
        style={[a.flex_1, styles.text, text.length > ONE_LINE && styles.small, textStart]}
      >
        {text}
      </Text>
      <Text allowFontScaling={false} style={[styles.text, a.tabular]}>
        {percent}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: {padding: 14, gap: 8},
  compact: {padding: 10, gap: 6},
  // The chat can lie under it.
  shade: {backgroundColor: 'rgba(7,9,12,0.66)'},
  question: {color: LIVE.white, fontSize: 15, lineHeight: 20, fontWeight: '700'},
  long: {fontSize: 13, lineHeight: 17},
  option: {
    borderRadius: 12,
    overflow: 'hidden',
    paddingHorizontal: 12,
    paddingVertical: 2,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
  text: {color: LIVE.white, fontSize: 14, lineHeight: 18, fontWeight: '600'},
  small: {fontSize: 12, lineHeight: 15},
  foot: {color: LIVE.quiet, fontSize: 12, lineHeight: 16, fontVariant: ['tabular-nums']},
})

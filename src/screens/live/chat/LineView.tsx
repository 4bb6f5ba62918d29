import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {type Reading, readingOf} from '@/components/kit/reading'
import {LIVE, LIVE_TEXT} from '@/components/live/look'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {RoomLine} from '@/state/live/lines'
import {useSaid} from './useSaid'

interface Props {
  line: RoomLine
  /** The host wrote it. */
  isHost: boolean
  /** One is the host of the room. */
  isOwnRoom?: boolean
  reading: Reading
  onPerson: (did: string) => void
  onHold: (line: RoomLine) => void
  onRetry?: (id: string) => void
}

/** One line of the chat. */
export function LineView({line, reading, ...rest}: Props) {
  if (line.kind !== 'note') return <Said line={line} reading={reading} {...rest} />
  return (
    <Text emoji style={[styles.note, reading.selfStart]}>
      {line.text}
    </Text>
  )
}

function Said({line, isHost, isOwnRoom, reading, onPerson, onHold, onRetry}: Props) {
  const {t} = useLingui()
  const {name, avatar, isHidden, isGift, words, spoken} = useSaid(line, isOwnRoom)
  if (isHidden && !line.isHere) return null
  return (
    <Pressable
      testID="liveLine"
      accessibilityRole="button"
      accessibilityLabel={spoken}
      accessibilityHint={t`Shows who this is. Hold for more.`}
      onPress={() => onPerson(line.did)}
      onLongPress={() => onHold(line)}
      style={({pressed}) => [
        reading.row,
        reading.selfStart,
        styles.line,
        line.isPending && {opacity: 0.55},
        pressed && {opacity: 0.6},
      ]}
    >
      <UserAvatar noBorder size={LIVE.LINE_AVATAR} avatar={avatar} name={name} />
      <View style={[a.flex_shrink, reading.alignStart]}>
        {isGift ? (
          <Text emoji style={styles.gift}>
            {words}
          </Text>
        ) : (
          <>
            <Text emoji numberOfLines={1} style={[styles.name, isHost && {color: LIVE.gold}]}>
              {name}
            </Text>
            <Words text={words} />
          </>
        )}
        {line.hasFailed && (
          <Refused reading={reading} reason={line.reason} onRetry={() => onRetry?.(line.id)} />
        )}
      </View>
    </Pressable>
  )
}

/** A viewer's words run as they are written, whatever the app's language is. Empty lines would hide all others. */
const Words = ({text}: {text: string}) => (
  <Text emoji style={[styles.text, readingOf(startsRightToLeft(text)).typed]}>
    {text.replace(/\s+/g, ' ')}
  </Text>
)

function Refused({
  reading,
  reason,
  onRetry,
}: {
  reading: Reading
  reason?: string | null
  onRetry: () => void
}) {
  const {t} = useLingui()
  return (
    <View style={[reading.row, a.flex_wrap, a.align_center, {columnGap: 10}]}>
      <Text style={styles.refused}>{reason || t`Not sent`}</Text>
      <Pressable
        testID="liveLineRetry"
        accessibilityRole="button"
        hitSlop={{top: 8, bottom: 8, left: 8, right: 8}}
        onPress={onRetry}
      >
        <Text style={styles.again}>{t`Try again`}</Text>
      </Pressable>
    </View>
  )
}

/** Of the line, so that one which is left out leaves no gap. */
const GAP = 6
/** A long address is broken like any other text. */
const ALL = {maxWidth: '100%'} as const

const styles = StyleSheet.create({
  line: {
    maxWidth: '100%',
    gap: 8,
    borderRadius: 16,
    backgroundColor: LIVE.line,
    paddingVertical: 5,
    paddingHorizontal: 8,
    marginTop: GAP,
  },
  name: {
    ...ALL,
    color: LIVE.quiet,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    ...LIVE_TEXT.shadow,
  },
  text: {
    ...ALL,
    color: LIVE.white,
    fontSize: 14,
    lineHeight: 18,
    fontWeight: '500',
    ...LIVE_TEXT.shadow,
  },
  gift: {
    ...ALL,
    color: LIVE.gold,
    fontSize: 13.5,
    lineHeight: 18,
    fontWeight: '700',
    paddingVertical: 3,
  },
  note: {
    color: LIVE.quiet,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '600',
    paddingHorizontal: 6,
    marginTop: GAP,
    ...LIVE_TEXT.shadow,
  },
  refused: {color: LIVE.quiet, fontSize: 12, lineHeight: 18},
  again: {color: LIVE.white, fontSize: 13, lineHeight: 18, fontWeight: '700'},
})

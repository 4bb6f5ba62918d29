import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {LIVE} from '@/components/live/look'
import {callOf} from '@/components/live/Speaker'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {clockOf, countOf} from '@/lib/live/formats'
import {useShortCount} from '@/lib/numbers/short'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import type {RoomLine} from '@/state/live/lines'
import {useFollowMethods} from '@/state/people/useFollowMethods'
import {Cover} from './Cover'
import {figuresOf} from './end-figures'

interface Props {
  host: AnyProfileView | undefined
  isHost: boolean
  title?: string
  /** What was seen of it; nothing for who came when it was over. */
  seen?: {ms: number; viewers: number; lines: RoomLine[]}
  onDone: () => void
}

/** A live that is over, and what it came to. */
export function EndCard({host, isHost, title, seen, onDone}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const short = useShortCount(countOf)
  const name = callOf(host)
  const {messages, gifts} = figuresOf(seen?.lines ?? [])
  return (
    <Cover
      testID="liveEnd"
      title={t`The live is over`}
      line={isHost ? title : name}
      face={<UserAvatar noBorder size={84} avatar={host?.avatar} name={name} />}
      ways={[{label: t`Done`, testID: 'liveDone', onPress: onDone}]}
    >
      {seen && (
        <View style={[row, styles.stats]}>
          <Stat value={clockOf(seen.ms)} label={t`Duration`} />
          <Stat value={short(seen.viewers)} label={t`Viewers`} />
          <Stat value={short(messages)} label={t`Messages`} />
          <Stat value={short(gifts)} label={t`Gifts`} />
        </View>
      )}
      {host && !isHost && <Follow host={host} />}
    </Cover>
  )
}

export function Stat({value, label}: {value: string; label: string}) {
  const named = useNamed()
  return (
    <View accessible accessibilityLabel={named(label, value)} style={[a.align_center, styles.stat]}>
      <Text style={styles.value}>{value}</Text>
      <Text style={styles.label}>{label}</Text>
    </View>
  )
}

function Follow({host}: {host: AnyProfileView}) {
  const {t} = useLingui()
  const profile = useProfileShadow(host)
  const {follow, unfollow} = useFollowMethods({profile, logContext: 'LiveRoom'})
  const isFollowing = Boolean(profile.viewer?.following)
  return (
    <Pressable
      testID="liveEndFollow"
      accessibilityRole="button"
      onPress={isFollowing ? unfollow : follow}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        styles.follow,
        {backgroundColor: isFollowing ? 'rgba(255,255,255,0.14)' : LIVE.red},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text style={styles.followLabel}>{isFollowing ? t`Following` : t`Follow`}</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  stats: {
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 10,
    alignSelf: 'stretch',
    marginTop: 20,
  },
  stat: {
    width: '46%',
    borderRadius: 18,
    paddingVertical: 14,
    backgroundColor: 'rgba(255,255,255,0.07)',
  },
  value: {
    color: LIVE.white,
    fontSize: 24,
    lineHeight: 30,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  },
  label: {color: LIVE.quiet, fontSize: 13, lineHeight: 18, fontWeight: '600'},
  follow: {height: 52, borderRadius: 26, marginTop: 16, paddingHorizontal: 34},
  followLabel: {color: LIVE.white, fontSize: 16, lineHeight: 22, fontWeight: '800'},
})

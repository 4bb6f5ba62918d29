/*
 * Draws one person of the room as a round face with name and part below, all of it one button.
 * Identifier, role and mute come from the speaker, while name and picture come from a profile
 * query. The face is told to breathe only when sound comes from there and the person is not muted,
 * so a late sound signal can't move a muted face.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {useReading} from '@/components/kit/reading'
import {Breathing} from '@/components/live/Breathing'
import {LIVE} from '@/components/live/look'
import {callOf} from '@/components/live/Speaker'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import type {SpaceSpeaker} from '@/state/talks/space'

interface Props {
  /**
   * Its mute flag has the last word over isHeard.
   */
  speaker: SpaceSpeaker
  /** The diameter of the face. */
  size: number
  /** Sound comes from there. */
  isHeard: boolean
  onPress: () => void
}

/** Somebody who can be heard in the room. */
export function SpaceVoice({speaker: {did, role, isMuted}, size, isHeard, onPress}: Props) {
  const {t} = useLingui()
  const {listed, atEnd} = useReading()
  const {data} = useProfileQuery({did})
  const name = callOf(data)
  // Compared with a capital letter, unlike the 'host' of the room's own state; whatever else
  // stands here reads as a speaker. The context lets translators word it apart from other uses of
  // the same word.
  const part =
    role === 'Host'
      ? t({message: 'Host', context: 'Of a talk'})
      : t({message: 'Speaker', context: 'Of a talk'})
  // The column is 32 wider than the face, but at least 104 so that a name has room: a face of 64
  // would give 96 and gets 104, one of 96 gets 128.
  return (
    <Pressable
      testID={`spaceVoice-${did}`}
      role="button"
      accessibilityLabel={listed([name, part])}
      accessibilityHint={t`Shows who this is`}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        {width: Math.max(LEAST_WIDTH, size + 32)},
        pressed && {opacity: 0.7},
      ]}
    >
      <Breathing small={size < 80} on={isHeard && !isMuted}>
        <UserAvatar noBorder size={size} avatar={data?.avatar} name={name} />
        {isMuted && (
          <View style={[a.align_center, a.justify_center, styles.muted, atEnd(0)]}>
            <MicSlash width={14} fill={LIVE.night} />
          </View>
        )}
      </Breathing>
      <Text
        emoji
        numberOfLines={1}
        style={[a.text_sm, a.font_bold, a.text_center, {color: LIVE.white, marginTop: 10}]}
      >
        {name}
      </Text>
      <Text numberOfLines={1} style={[a.text_xs, a.text_center, {color: LIVE.quiet}]}>
        {part}
      </Text>
    </Pressable>
  )
}

/** For the name. */
const LEAST_WIDTH = 104

/**
 * The mark for muted lies over the foot of the face and takes no room of its own.
 */
const styles = StyleSheet.create({
  muted: {
    position: 'absolute',
    bottom: 0,
    width: 24,
    height: 24,
    borderRadius: 12,
    backgroundColor: LIVE.white,
  },
})

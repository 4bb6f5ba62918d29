import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type GestureResponderEvent, Pressable, StyleSheet, View} from 'react-native'
import {Bell2Off_Filled_Corner0_Rounded as BellOff} from '@/components/icons/Bell2Off'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {Pin_Filled_Corner0_Rounded as Pin} from '@/components/icons/Pin'
import {useReading} from '@/components/kit/reading'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {useLink} from '@/components/Link/useLink'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import type {Preview} from '@/lib/messages/preview'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import {useDragged} from './GestureActionView'
import {useGround, useTint} from './tint'

export const FACE = 52

interface Props {
  /** Where a press leads. */
  to: string
  title: string
  /** Beside the title, where another chat has the same one. */
  handle?: string
  hint?: string
  face: ReactNode
  /** After the title. */
  badge?: ReactNode
  preview: Preview
  isUnread?: boolean
  isMuted?: boolean
  isPinned?: boolean
  isDimmed?: boolean
  /** Runs first; `event.preventDefault()` keeps the conversation closed. */
  onPress?: (event: GestureResponderEvent) => void
  onLongPress?: () => void
  /** At the row's end. */
  menu?: ReactNode
  testID?: string
}

/** One conversation in the list, whoever is in it. */
export function ChatRow({
  to,
  title,
  handle,
  hint,
  face,
  badge,
  preview,
  isUnread = false,
  isMuted = false,
  isPinned = false,
  isDimmed = false,
  onPress,
  onLongPress,
  menu,
  testID,
}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const {state: pressed, onIn, onOut} = useInteractionState()
  const link = useLink({to, displayText: '', onPress})
  const tint = useTint('faint')
  const isLarge = useIsTextLarge()
  const dragged = useDragged()
  const faint = atoms.text_contrast_medium
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  const time = preview.at && timeAgo(preview.at, now)
  const heard = [
    isUnread ? t`${title}, unread` : title,
    handle,
    preview.parts?.join('') ?? preview.text,
    time,
    isMuted && t`Muted`,
    isPinned && t({message: 'Pinned', context: 'Of a chat'}),
  ]
  return (
    <View style={[reading.row, a.align_center, pressed && tint]}>
      <Pressable
        testID={testID}
        accessibilityRole="link"
        accessibilityLabel={reading.listed(heard)}
        accessibilityHint={hint}
        onPressIn={onIn}
        onPressOut={onOut}
        onPress={event => {
          if (!dragged.current) link.onPress(event)
        }}
        onLongPress={() => {
          if (!dragged.current) onLongPress?.()
        }}
        style={[
          reading.row,
          a.flex_1,
          a.gap_md,
          a.py_md,
          reading.paddingStart(16),
          isDimmed && {opacity: 0.5},
        ]}
      >
        {face}
        <View style={[a.flex_1, a.justify_center, a.gap_2xs, {minWidth: 0}]}>
          <View
            style={[
              reading.row,
              a.align_center,
              a.gap_xs,
              isLarge && [a.flex_wrap, {columnGap: 8}],
            ]}
          >
            <Text
              emoji
              numberOfLines={1}
              style={[
                a.text_md,
                a.font_semi_bold,
                a.leading_snug,
                a.flex_shrink,
                reading.textStart,
              ]}
            >
              {title}
            </Text>
            {badge}
            {handle && (
              <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, styles.handle, faint]}>
                {handle}
              </Text>
            )}
            {time && (
              <Text
                numberOfLines={1}
                style={[a.text_sm, a.leading_snug, a.tabular, a.flex_shrink_0, faint]}
              >
                {isLarge ? time : `· ${time}`}
              </Text>
            )}
            {isMuted && <BellOff size={13} fill={faint.color} />}
            {isPinned && <Pin size={13} fill={faint.color} />}
          </View>
          <Text
            emoji
            numberOfLines={2}
            style={[
              a.text_sm,
              a.leading_snug,
              reading.textStart,
              isUnread ? [a.font_semi_bold, atoms.text] : atoms.text_contrast_high,
            ]}
          >
            {preview.parts ? <Found parts={preview.parts} /> : preview.text}
          </Text>
        </View>
      </Pressable>
      <View style={[a.align_center, a.justify_center, {width: 48, opacity: 0.6}]}>{menu}</View>
      {isUnread && (
        <View
          testID="unreadDot"
          style={[styles.dot, reading.atEnd(12), {backgroundColor: palette.primary_500}]}
        />
      )}
    </View>
  )
}

function Found({parts: [before, found, after]}: {parts: NonNullable<Preview['parts']>}) {
  const {text} = useTheme().atoms
  return (
    <>
      {before}
      <Text style={[a.text_sm, a.font_bold, text]}>{found}</Text>
      {after}
    </>
  )
}

/** A group's picture, with a mark by which the eye tells it from a person's. */
export function GroupFace({avatar, size = FACE}: {avatar?: string | null; size?: number}) {
  const {atoms, palette} = useTheme()
  const tint = useTint('strong')
  const ground = useGround()
  return (
    <View style={{width: size, height: size}}>
      {avatar ? (
        <UserAvatar type="user" size={size} avatar={avatar} />
      ) : (
        <View
          style={[
            a.align_center,
            a.justify_center,
            tint,
            {width: size, height: size, borderRadius: size / 2},
          ]}
        >
          <Group size="md" fill={atoms.text_contrast_medium.color} />
        </View>
      )}
      <View style={[styles.badge, {backgroundColor: palette.primary_500, borderColor: ground}]}>
        <Group size="xs" fill={palette.white} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  /** The name is the same as another one's: it makes room first. */
  handle: {flexShrink: 0, maxWidth: '50%'},
  dot: {position: 'absolute', top: 15, width: 7, height: 7, borderRadius: 4},
  badge: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
})

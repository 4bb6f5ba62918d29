/*
 * Draws one row of a player list: face, name and a line under it, which open the profile when
 * tapped, and beside them a button to play or to follow. What the row says and offers comes from
 * `you` and `them`: both together make a friend, whose presence is shown, otherwise the line tells
 * which side follows. The row keeps no state of its own; the callbacks and `isPending` come from
 * the parent.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import type {SigFriend} from '@/lib/voz/people/friends'
import {nameOf} from '@/lib/voz/people/search'
import {PersonFace} from './PersonFace'

/** Somebody of the list, or somebody who was found. */
export type Listed = Pick<SigFriend, 'did' | 'name' | 'handle' | 'avatar' | 'status' | 'rkey'> &
  Partial<Pick<SigFriend, 'you' | 'them'>>

interface Props {
  person: Listed
  /** Their follow is being written. */
  isPending: boolean
  onOpen: () => void
  /**
   * Reached only where `you` and `them` are both set.
   */
  onPlay: () => void
  /**
   * Reached only where `you` is not set, and not while `isPending`, which disables the button.
   */
  onFollow: () => void
}

export function FriendLine({person, isPending, onOpen, onPlay, onFollow}: Props) {
  const {t} = useLingui()
  const {listed, row} = useReading()
  const {ink, quiet} = useSheetInk()
  // Somebody found may come without `you` and `them`. Absent counts as false, so the row then
  // offers to follow.
  const {did, avatar, you = false, them = false, status, handle} = person
  const name = nameOf(person)
  const who = isolated(name)
  const isFriend = you && them
  // A friend gets a word for their status. With `them` alone the line is “Follows you”, with `you`
  // alone “You follow them”; a stranger gets their handle, and without a handle there is no line.
  const line = isFriend
    ? {
        playing: t`Playing now`,
        online: t({message: 'Online', context: 'A person'}),
        offline: t`Offline`,
      }[status ?? 'offline']
    : them
      ? t`Follows you`
      : you
        ? t`You follow them`
        : handle && `@${handle}`
  // A friend can be played with, and whoever you don't follow can be followed. With `you` alone
  // there is no button: the follow is done, and playing waits for theirs.
  const act = isFriend
    ? {label: t({message: 'Play', context: 'A game'}), says: t`Play with ${who}`, onPress: onPlay}
    : you
      ? undefined
      : {label: them ? t`Follow back` : t`Follow`, says: t`Follow ${who}`, onPress: onFollow}
  const isHere = isFriend && status !== 'offline'
  // The button stands beside the pressable part, not inside it, so that a tap on it doesn't open
  // the profile as well.
  return (
    <View style={[row, styles.line]}>
      <Pressable
        testID={`sigFriend-${did}`}
        role="button"
        accessibilityLabel={listed([name, line])}
        accessibilityHint={t`Opens their profile`}
        onPress={onOpen}
        style={({pressed}) => [row, styles.person, pressed && {opacity: 0.5}]}
      >
        <PersonFace did={did} name={name} avatar={avatar} size={40} noBorder />
        <View style={[a.flex_1, {gap: 1}]}>
          <Text emoji numberOfLines={1} style={[styles.name, {color: ink}]}>
            {name}
          </Text>
          {!!line && (
            <Text numberOfLines={1} style={[a.text_sm, {color: isHere ? S.good : quiet}]}>
              {line}
            </Text>
          )}
        </View>
      </Pressable>
      {act && (
        <Press
          testID={`sigFriendAct-${did}`}
          role="button"
          accessibilityLabel={act.says}
          accessibilityState={{disabled: isPending}}
          disabled={isPending}
          hitSlop={6}
          onPress={act.onPress}
          style={[styles.act, isFriend && styles.play, isPending && {opacity: 0.4}]}
        >
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={1.5}
            style={[styles.word, {color: isFriend ? S.ink : ink}]}
          >
            {act.label}
          </Text>
        </Press>
      )}
    </View>
  )
}

/**
 * The button's least height and the measure for its rounded ends, so the two change together.
 */
const ACT_H = 36

const styles = StyleSheet.create({
  line: {minHeight: 60, alignItems: 'center', gap: 12, paddingHorizontal: SHEET.SIDE},
  person: {flex: 1, minWidth: 0, alignItems: 'center', gap: 12, paddingVertical: 8},
  name: {fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE, fontWeight: '500'},
  act: {
    minHeight: ACT_H,
    minWidth: 72,
    paddingHorizontal: 16,
    borderRadius: scap(ACT_H),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.chip,
  },
  play: {backgroundColor: S.gold},
  word: {fontSize: SFONT.base, fontWeight: '700'},
})

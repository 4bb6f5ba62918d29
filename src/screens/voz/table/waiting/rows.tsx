/*
 * Draws the rows of the waiting card: somebody seated, a free seat, and somebody who was invited.
 * None of them holds state; what they show comes in through props, and presses go out through
 * callbacks. A seated person's row ends with their latest burst, either an emote or a phrase in a
 * bubble. An invited person's row ends with the state of the invite, or with a way to share the
 * table when they aren't known to play here.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {Burst} from '@/components/voz/bursts/Burst'
import {PersonFace} from '@/components/voz/people/PersonFace'
import {CryBubble} from '@/components/voz/seats/chips'
import {isolated} from '@/lib/strings/text'
import {emoteName} from '@/lib/voz/bursts/emotes'
import type {BurstEntry} from '@/lib/voz/bursts/live'
import {ROW_BURST_SIZE} from '@/lib/voz/bursts/place'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {inviteStateWords, notOnSigInvitedWords} from '@/lib/voz/table/invite-words'
import type {SigTableInvite} from '@/lib/voz/table/invites'
import type {SigPerson} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import {phraseWords} from '@/lib/voz/talk/phrases'
import {MicGlyph, type MicState} from '../faces/FaceMark'
import {Small} from './Small'

/**
 * Used for the faces and for the dashed circle of a free seat, so that the words beside them line
 * up.
 */
const FACE = 26
/**
 * Brings the touch height of a row to 44: its least height of 38, and 3 more above and below.
 */
const ROW_HIT_SLOP = {top: 3, bottom: 3}

interface SeatRowProps {
  person: SigPerson
  isMe: boolean
  /**
   * Undefined draws no microphone glyph and gives screen readers no value.
   */
  mic: MicState | undefined
  burst: BurstEntry | undefined
  onPress: () => void
}

/**
 * The whole row is one button. The glyph and the gold name are visual signs, so the label says
 * "you" and the value names the microphone state for those who can't see them.
 */
export function SeatRow({person, isMe, mic, burst, onPress}: SeatRowProps) {
  const {t} = useLingui()
  const {row, textStart} = useReading()
  // An empty name becomes a dot, so that the row still has something to show and to read out.
  const name = sayName(person.name) || '·'
  const who = isolated(name)
  // Typed as a full record, so a new `MicState` won't compile until it has words here.
  const words: Record<MicState, string> = {
    muted: t`Muted by you`,
    on: t`Microphone on`,
    off: t`Microphone off`,
  }
  return (
    <Pressable
      testID={`sigSeatRow-${person.did}`}
      role="button"
      accessibilityLabel={isMe ? t`${who}, you` : name}
      accessibilityHint={isMe ? t`Opens your profile` : t`Opens their profile`}
      accessibilityValue={mic && {text: words[mic]}}
      hitSlop={ROW_HIT_SLOP}
      onPress={onPress}
      style={({pressed}) => [row, styles.row, pressed && {opacity: 0.6}]}
    >
      <View>
        <PersonFace {...person} size={FACE} noBorder />
        {mic && (
          <View style={styles.mic}>
            <MicGlyph state={mic} size={9} />
          </View>
        )}
      </View>
      <Text numberOfLines={1} style={[textStart, styles.name, isMe && {color: S.goldBright}]}>
        {name}
      </Text>
      <RowBurst line={burst} />
    </Pressable>
  )
}

/** What somebody said a moment ago, at the end of their row. */
function RowBurst({line}: {line: BurstEntry | undefined}) {
  const {i18n} = useLingui()
  if (!line) return null
  // `key` belongs to what was heard. Passing it on as the React key mounts a fresh bubble or burst
  // for each new one, so nothing carries over from the one before.
  const {key, said} = line.heard
  const id = String(said.id)
  // Every kind other than an emote is looked up as a phrase. An id without words draws no bubble.
  if (said.kind !== 'emote') {
    const words = phraseWords(id)
    return words && <CryBubble key={key} bubble={{id: key, text: i18n._(words)}} width={PHRASE_W} />
  }
  const name = emoteName(id)
  // The burst is placed by its centre, so half the size on both axes puts it in the middle of its
  // square.
  const middle = ROW_BURST_SIZE / 2
  return (
    <View style={styles.burst}>
      <Burst
        key={key}
        id={id}
        count={line.count}
        size={ROW_BURST_SIZE}
        x={middle}
        y={middle}
        label={name && i18n._(name)}
      />
    </View>
  )
}

/** A free seat. One of each side is offered. */
export function EmptySeat({onSit}: {onSit?: () => void}) {
  // `onSit` alone decides between the button and the plain words. `TableWaiting` passes it for the
  // first free seat of a side, and not if the viewer already sits on that side.
  const {t} = useLingui()
  const {row, textStart} = useReading()
  return (
    <View style={[row, styles.row]}>
      <View style={styles.empty} />
      {onSit ? (
        <Small
          fill
          testID="sigSit"
          label={t`Sit here`}
          hint={t`You play for this side`}
          onPress={onSit}
        />
      ) : (
        <Text numberOfLines={1} style={[textStart, styles.name, {color: S.textSoft}]}>
          {t`Free seat`}
        </Text>
      )}
    </View>
  )
}

interface InvitedRowProps {
  invite: SigTableInvite
  me: string | null
  /** They don't play here, as far as is known. */
  isNew: boolean
  onPerson: () => void
  onShare: () => void
  /**
   * Without it the ✕ is left out, even for an invite that could be withdrawn.
   */
  onTakeBack: (() => void) | undefined
}

/** Somebody who was asked, and what came of it. */
export function InvitedRow({invite, me, isNew, onPerson, onShare, onTakeBack}: InvitedRowProps) {
  const {t, i18n} = useLingui()
  const {listed, row, textStart} = useReading()
  const {to, from, now} = invite
  // Bound because the word helpers call it as a loose function, where `i18n._` would lose its
  // `this`.
  const translate = i18n._.bind(i18n)
  const name = sayName(to.name) || '·'
  const who = isolated(name)
  // Shown to the one who sent the invite, and just while it is unanswered or has run out. A
  // pending invite of mine to somebody new offers sharing; once it is declined, the usual chip
  // returns, since they did answer.
  const isAway = isNew && from.did === me && (now === 'pending' || now === 'expired')
  const state = isAway ? notOnSigInvitedWords(translate) : (inviteStateWords(now, translate) ?? '')
  // Separate from `isAway`: a pending invite of mine to somebody new gets both the share button
  // and the ✕, an expired one just the share button.
  const canTakeBack = now === 'pending' && from.did === me
  // The person, the share words and the ✕ are siblings, not nested, so each can be pressed by
  // itself. The chip is hidden from screen readers because the person's label already contains the
  // state.
  return (
    <View testID={`sigInvited-${to.did}`} style={[row, styles.row]}>
      <Pressable
        role="button"
        accessibilityLabel={listed([name, state])}
        accessibilityHint={t`Opens their profile`}
        hitSlop={ROW_HIT_SLOP}
        onPress={onPerson}
        style={[row, styles.person]}
      >
        <PersonFace {...to} size={FACE} noBorder />
        <Text numberOfLines={1} style={[textStart, styles.name]}>
          {name}
        </Text>
      </Pressable>
      {isAway ? (
        <Pressable
          role="button"
          accessibilityLabel={state}
          accessibilityHint={t`They don’t play here yet. Send them the table instead.`}
          hitSlop={10}
          onPress={onShare}
        >
          <Text numberOfLines={1} style={[styles.state, {color: S.goldBright}]}>
            {state}
          </Text>
        </Pressable>
      ) : (
        <View
          style={[
            styles.chip,
            now === 'accepted' && {backgroundColor: S.gold},
            (now === 'declined' || now === 'expired') && {opacity: 0.6},
          ]}
        >
          <Text
            aria-hidden
            numberOfLines={1}
            style={[styles.state, now === 'accepted' && {color: S.ink}]}
          >
            {state}
          </Text>
        </View>
      )}
      {canTakeBack && onTakeBack && (
        <Small
          testID={`sigTakeBack-${to.did}`}
          label="✕"
          hint={t`Withdraws the invite to ${who}`}
          onPress={onTakeBack}
        />
      )}
    </View>
  )
}

/**
 * The disc around the glyph. With a glyph of 9 it leaves 2.5 free on each side.
 */
const MIC = 14
const PHRASE_W = 170

/**
 * The name takes the free width and is cut to one line, which keeps the chip, burst or button at
 * the end of the row. The burst ignores touches, so a tap on it still opens the person.
 */
const styles = StyleSheet.create({
  row: {minHeight: 38, alignItems: 'center', gap: 10},
  person: {flex: 1, minHeight: 38, alignItems: 'center', gap: 10},
  name: {flex: 1, color: S.text, fontSize: SFONT.base, fontWeight: '700'},
  mic: {
    position: 'absolute',
    right: -4,
    bottom: -3,
    width: MIC,
    height: MIC,
    borderRadius: scap(MIC),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.duskDeep,
  },
  burst: {width: ROW_BURST_SIZE, height: ROW_BURST_SIZE, pointerEvents: 'none'},
  empty: {
    width: FACE,
    height: FACE,
    borderRadius: scap(FACE),
    borderWidth: 1.5,
    borderColor: S.glassLine,
    borderStyle: 'dashed',
  },
  chip: {
    minHeight: 24,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: S.chip,
  },
  state: {color: S.text, fontSize: SFONT.small, fontWeight: '800'},
})

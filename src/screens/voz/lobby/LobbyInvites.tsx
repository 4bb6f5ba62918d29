/*
 * Draws the invites that wait as a stack of cards, each with a way to decline and a way to join,
 * and under them a line that counts the rest. The parent owns the list and decides what an answer
 * does; a press here only goes through a wrapper and up again with its invite. One clock value is
 * held for the whole stack, so the cards word their tables against the same moment. Cards are
 * keyed by invite id, which lets one fade out while the others slide into place.
 */
import {Plural, useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeInUp, FadeOut, LinearTransition} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {PersonFace} from '@/components/voz/people/PersonFace'
import {backendNow} from '@/lib/api/mirvak/clock'
import {isolated} from '@/lib/strings/text'
import {S, SFONT, SRADIUS, scap} from '@/lib/voz/look/look'
import type {SigInvite} from '@/lib/voz/table/invite'
import {inviterName, tableLine} from '@/lib/voz/table/invite-words'
import {catchSecondTap} from '@/state/shell/layers'
import {CardButton} from './CardButton'
import type {LobbyInk} from './ink'

/**
 * In milliseconds, so the `now` that the cards get can lag the clock by up to half a minute.
 */
const AGAIN_MS = 30_000

interface Props {
  /**
   * Counted apart from `invites`: with 2 cards given and `more` at 3, two cards stand over a line
   * that speaks of 3 more. At 0 the line is left out.
   */
  ink: LobbyInk
  /** The first of those that wait. */
  invites: readonly SigInvite[]
  /** How many more wait. */
  more: number
  /**
   * Gets the invite itself. The stack takes no card away by itself: a card stays until the parent
   * passes a list without it.
   */
  onAccept: (invite: SigInvite) => void
  onDecline: (invite: SigInvite) => void
}

export function LobbyInvites({ink, invites, more, onAccept, onDecline}: Props) {
  const {textStart} = useReading()
  // The function is passed, not called, so React reads the clock for the first render alone and
  // not again on each one.
  const [now, setNow] = useState(backendNow)
  // One timer runs from mount to unmount, whether or not there are cards. Without the cleanup it
  // would go on setting state after the lobby has left.
  useEffect(() => {
    const timer = setInterval(() => setNow(backendNow()), AGAIN_MS)
    return () => clearInterval(timer)
  }, [])
  /** The card goes at once, and the next one comes under the finger. */
  const once = (answer: (invite: SigInvite) => void) => (invite: SigInvite) => {
    // This has to come before the answer: the answer may shift the cards, and a quick second press
    // would then land on the buttons of another invite.
    catchSecondTap()
    answer(invite)
  }
  return (
    <View testID="sigLobbyInvites" style={styles.cards}>
      {invites.map(invite => (
        <Animated.View
          key={invite.id}
          entering={FadeInUp.duration(220)}
          exiting={FadeOut.duration(140)}
          layout={LinearTransition.duration(180)}
        >
          <Card
            ink={ink}
            invite={invite}
            now={now}
            onAccept={once(onAccept)}
            onDecline={once(onDecline)}
          />
        </Animated.View>
      ))}
      {more > 0 && (
        <Text testID="sigLobbyInvitesMore" style={[styles.more, textStart]}>
          <Plural value={more} one="# more invite is waiting" other="# more invites are waiting" />
        </Text>
      )}
    </View>
  )
}

/**
 * The handlers have the same shape as those of the stack, but a card is given the wrapped ones, so
 * it need not guard its presses.
 */
type CardProps = Pick<Props, 'ink' | 'onAccept' | 'onDecline'> & {invite: SigInvite; now: number}

function Card({ink, invite, now, onAccept, onDecline}: CardProps) {
  const {t, i18n} = useLingui()
  const {row, textStart} = useReading()
  const name = inviterName(invite)
  // The bare name stands alone on the card. This form is for the hints, where the name is set into
  // a translated sentence.
  const person = isolated(name)
  return (
    <View
      testID={`sigLobbyInvite-${invite.code}`}
      style={[styles.card, {backgroundColor: ink.glass, borderColor: ink.accent}]}
    >
      <View style={[styles.head, row]}>
        <PersonFace {...invite.from} size={40} noBorder />
        <View style={styles.words}>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.4} style={[styles.name, textStart]}>
            {name}
          </Text>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.4} style={[styles.line, textStart]}>
            {t`asks you to play`}
          </Text>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.4} style={[styles.line, textStart]}>
            {tableLine(invite, text => i18n._(text), now)}
          </Text>
        </View>
      </View>
      <View style={[styles.answers, row]}>
        <CardButton
          testID={`sigInviteDecline-${invite.code}`}
          label={t`Not now`}
          hint={t`Declines the invite from ${person}`}
          onPress={() => onDecline(invite)}
          style={[styles.answer, {backgroundColor: S.chip}]}
          textStyle={styles.answerText}
        />
        <CardButton
          testID={`sigInviteAccept-${invite.code}`}
          label={t`Join`}
          hint={t`Sits down at ${person}’s table`}
          onPress={() => onAccept(invite)}
          style={[styles.answer, {backgroundColor: ink.accent}]}
          textStyle={[styles.answerText, {color: ink.accentInk}]}
        />
      </View>
    </View>
  )
}

/**
 * Both the least height and the corner radius come from this, so the ends keep fitting the button
 * when it changes.
 */
const ANSWER = 40

const styles = StyleSheet.create({
  cards: {gap: 8},
  card: {
    gap: 10,
    padding: 12,
    borderWidth: 1,
    borderRadius: SRADIUS.surface,
    borderCurve: 'continuous',
  },
  head: {alignItems: 'center', gap: 12},
  words: {flex: 1},
  name: {color: S.text, fontSize: SFONT.strong, lineHeight: 20, fontWeight: '700'},
  line: {color: S.textSoft, fontSize: SFONT.body, lineHeight: 17},
  answers: {gap: 8},
  answer: {
    flex: 1,
    minHeight: ANSWER,
    borderRadius: scap(ANSWER),
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  answerText: {color: S.text, fontSize: SFONT.base, fontWeight: '700'},
  more: {color: S.textSoft, fontSize: SFONT.body, paddingHorizontal: 4},
})

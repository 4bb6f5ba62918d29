/*
 * Draws one hint over the mariass table, chosen by the `tip` key, and reports a tap on the card
 * through `onClose`. The wording sits in a table of message descriptors that become text at
 * render, in the language then in use. The card keeps no state: it stays until the parent stops
 * rendering it, and the exit animation runs at that moment.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet} from 'react-native'
import Animated, {FadeInDown, FadeOut} from 'react-native-reanimated'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {FONT, RADIUS, T} from '@/lib/games/look/table'
import type {MariassTip} from '@/state/mariass/table'

/**
 * `msg` describes a text without translating it, so the table can be built once at module load.
 * The Record type makes a new tip kind a compile error until it has an entry here.
 */
const TIPS: Record<MariassTip, {title: MessageDescriptor; text: MessageDescriptor}> = {
  'bid-billet': {
    title: msg`Bid what you can make`,
    text: msg`Name the trumps with which your side will take more than half of the points, or pass. A later bid must be higher.`,
  },
  'bid-turnike': {
    title: msg`Take it, or pass`,
    text: msg`The card that is turned up names trumps. Whoever takes it plays for their side.`,
  },
  play: {
    title: msg`Tap twice, or throw`,
    text: msg`A tap lifts a card, another one plays it. You can also throw it upwards. Dark cards are against the rules now.`,
  },
  emji: {
    title: msg`Somebody may be cheating`,
    text: msg`If a rival plays a wrong card, call “Emji” and show it: the hand is yours. If you are mistaken, it is theirs.`,
  },
}

interface Props {
  tip: MariassTip
  bottom: number
  onClose: () => void
}

/** A few words for the first time. A tap sends them away. */
export function TipCard({tip, bottom, onClose}: Props) {
  const {t, i18n} = useLingui()
  const {title, text} = TIPS[tip]
  return (
    <Animated.View
      pointerEvents="box-none"
      entering={FadeInDown.duration(220)}
      exiting={FadeOut.duration(140)}
      style={[styles.place, {bottom}]}
    >
      <Press
        testID={`mariassTip-${tip}`}
        role="button"
        accessibilityLabel={`${i18n._(title)}. ${i18n._(text)}`}
        accessibilityHint={t`Closes the tip`}
        onPress={onClose}
        style={styles.card}
      >
        <Text style={styles.title}>{i18n._(title)}</Text>
        <Text style={styles.text}>{i18n._(text)}</Text>
      </Press>
    </Animated.View>
  )
}

/**
 * The wrapper is `box-none`, so touches beside the card reach the table. On a screen 390 wide the
 * wrapper takes 358, and a full card of 340 leaves 9 free on either side.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 16,
    right: 16,
    alignItems: 'center',
    zIndex: 75,
  },
  card: {
    maxWidth: 340,
    gap: 4,
    padding: 14,
    borderRadius: RADIUS.surface,
    borderWidth: 1,
    borderColor: T.gold,
    backgroundColor: T.nightSoft,
  },
  title: {color: T.goldBright, fontSize: FONT.base, fontWeight: '800', textAlign: 'center'},
  text: {color: T.text, fontSize: FONT.body, lineHeight: 18, textAlign: 'center'},
})

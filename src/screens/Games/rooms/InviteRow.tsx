/*
 * Draws one waiting invite as a card with the sender, the words sent along and two answers.
 * gameOfInvite settles which game it is about, and that one value picks the sentence, the tint,
 * the glyph and the colour of the join button. Both answers end in dismissInvite with the invite's
 * id; joining hands the whole invite to the join function first.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeInDown, FadeOut} from 'react-native-reanimated'
import {useHaptics} from '@/components/controls/useHaptics'
import {HubButton, HubCard} from '@/components/games/hub/kit'
import {GameGlyph} from '@/components/games/marks/GameGlyph'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {GAME_NAME, type GameId, isGame} from '@/lib/games/hub'
import type {WaitingInvite} from '@/lib/games/invites'
import {G, GAME_ACCENT, GT} from '@/lib/games/look/hub'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {dismissInvite} from '@/state/games/invites'
import {useJoinInvite} from '@/state/games/join'

/** The game that somebody is invited to, where it is one. */
export const gameOfInvite = ({invite}: WaitingInvite): GameId | undefined =>
  invite.to === 'live'
    ? isGame(invite.game)
      ? invite.game
      : undefined
    : invite.to === 'table'
      ? 'mariass'
      : 'sig'

/** Somebody waits for the user. Whatever the answer is, the card goes; the chat keeps the message. */
export function InviteRow({invite}: {invite: WaitingInvite}) {
  const {t} = useLingui()
  const {row, inLine} = useReading()
  const haptics = useHaptics()
  const join = useJoinInvite()
  const timeAgo = useGetTimeAgo()
  const {id, from, words, at} = invite
  // Undefined only for a live invite whose game isGame does not accept: a table invite counts as
  // mariass and the remaining kinds as sig. The uses below must therefore bear a missing game.
  const game = gameOfInvite(invite)
  // The || also catches an empty name, so the card and the hint of the dismiss button have
  // something to call the sender.
  const name = from.name || t`Somebody`
  // GAME_NAME can only be asked with a known game. A live invite with an unrecognised one reads
  // "invites you to watch" and gets no glyph and no tint.
  const what = game ? t`invites you to play ${GAME_NAME[game]}` : t`invites you to watch`
  return (
    <Animated.View entering={FadeInDown.duration(260)} exiting={FadeOut.duration(160)}>
      <HubCard tint={game ? GAME_ACCENT[game] : undefined} style={styles.card}>
        <View style={[row, a.align_center, {gap: 12}]}>
          <UserAvatar noBorder size={46} avatar={from.avatar} name={name} />
          <View style={a.flex_1}>
            <Text emoji numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <Text numberOfLines={2} style={styles.what}>
              {inLine(what, timeAgo(at, Date.now()))}
            </Text>
          </View>
          {game && <GameGlyph game={game} size={40} />}
        </View>
        {!!words && (
          <Text emoji numberOfLines={2} style={styles.words}>
            {words}
          </Text>
        )}
        <View style={[row, a.align_center, {gap: 10}]}>
          <View style={a.flex_1}>
            <HubButton
              testID={`join-${id}`}
              label={t`Join`}
              color={game && GAME_ACCENT[game]}
              onPress={() => {
                // dismissInvite follows as soon as join returns and waits for nothing that join
                // may have started, so the card goes whatever later comes of the joining.
                join(invite)
                dismissInvite(id)
              }}
            />
          </View>
          <Pressable
            testID={`dismiss-${id}`}
            role="button"
            accessibilityLabel={t`Not now`}
            accessibilityHint={t`Takes the invite of ${name} away`}
            onPress={() => {
              haptics('Light')
              dismissInvite(id)
            }}
            style={({pressed}) => [styles.away, pressed && {opacity: 0.6}]}
          >
            <Cross size="sm" fill={G.textSoft} />
          </Pressable>
        </View>
      </HubCard>
    </Animated.View>
  )
}

/**
 * The two spreads in away only group its properties. Its radius of 23 is half of 46, which makes
 * the button a circle.
 */
const styles = StyleSheet.create({
  card: {gap: 12},
  name: {color: G.text, fontSize: GT.head, fontWeight: '700'},
  what: {color: G.textSoft, fontSize: GT.small},
  words: {color: G.text, fontSize: GT.body},
  away: {
    ...{width: 46, height: 46, borderRadius: 23, backgroundColor: 'rgba(255,255,255,0.10)'},
    ...{alignItems: 'center', justifyContent: 'center'},
  },
})

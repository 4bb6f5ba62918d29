import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeInDown, FadeOut} from 'react-native-reanimated'
import {HubCard} from '@/components/games/hub/kit'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {GAME_NAME, type GameId, isGame} from '@/lib/games/hub'
import type {WaitingInvite} from '@/lib/games/invites'
import {G, GAME_ACCENT, GT} from '@/lib/games/look/hub'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import {dismissInvite} from '@/state/games/invites'
import {useJoinInvite} from '@/state/games/join'
import {useIsLiveOver} from '@/state/games/useIsLiveOver'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useAnswerInvite} from '@/state/voz/online/invites'
import {AwayButton} from './AwayButton'
import {Face} from './Face'
import {VerbPill} from './VerbPill'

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
  const {row, inLine, paddingStart, paddingEnd} = useReading()
  const haptics = useHaptics()
  const join = useJoinInvite()
  const {decline} = useAnswerInvite(useSession().currentAccount?.did)
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  const lines = useIsTextLarge() ? 2 : 1
  const {id, from, words, at, asked} = invite
  const game = gameOfInvite(invite)
  const name = from.name || t`Somebody`
  const isOver = useIsLiveOver(invite)
  const what = isOver ? t`The live is over` : game ? t(GAME_NAME[game]) : t`Live`
  return (
    <Animated.View entering={FadeInDown.duration(260)} exiting={FadeOut.duration(160)}>
      <HubCard tint={game ? GAME_ACCENT[game] : undefined} style={[styles.card, paddingEnd(4)]}>
        <View style={[row, a.align_center]}>
          <Face avatar={from.avatar} name={name} game={game} />
          <View style={[a.flex_1, styles.who]}>
            <Text emoji numberOfLines={lines} style={styles.name}>
              {name}
            </Text>
            <Text numberOfLines={lines} style={styles.what}>
              {what}
            </Text>
          </View>
          {!isOver && (
            <Pressable
              testID={`join-${id}`}
              role="button"
              accessibilityLabel={t`Join ${name}: ${what}`}
              hitSlop={8}
              onPress={() => {
                haptics('Medium')
                join(invite)
                // A table's goes once it is taken.
                if (!asked) dismissInvite(id)
              }}
              style={({pressed}) => pressed && {opacity: 0.8}}
            >
              <VerbPill verb={t`Join`} color={game ? GAME_ACCENT[game] : G.text} />
            </Pressable>
          )}
          <AwayButton
            testID={`dismiss-${id}`}
            label={t`Not now`}
            hint={t`Removes the invite from ${name}`}
            onPress={() => (asked ? decline(asked) : dismissInvite(id))}
          />
        </View>
        <Text emoji numberOfLines={lines} style={[styles.words, paddingStart(UNDER_NAME)]}>
          {inLine(timeAgo(at, now), words)}
        </Text>
      </HubCard>
    </Animated.View>
  )
}

const UNDER_NAME = 56

const styles = StyleSheet.create({
  card: {gap: 4, paddingVertical: 10},
  who: {marginHorizontal: 12},
  name: {color: G.text, fontSize: GT.body + 1, fontWeight: '700'},
  what: {color: G.textQuiet, fontSize: GT.small},
  words: {color: G.textSoft, fontSize: GT.small + 1},
})

/*
 * Draws the top line of the lobby: a way back if hostDoor grants one, the game's name, and at home
 * the player's own face. Its handlers come from the lobby's actions; the session decides what the
 * face button is given. Signed out, it gets neither a face nor a way to friends, but the lesson
 * stays.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {GlassCircle} from '@/components/glass/buttons'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ProfileAvatarButton} from '@/components/voz/people/ProfileAvatar'
import {GAME_NAME} from '@/lib/games/hub'
import {S} from '@/lib/voz/look/look'
import {hostDoor} from '@/lib/voz/screen/exits'
import {myFace} from '@/lib/voz/screen/face'
import {CORNER_SIZE} from '@/lib/voz/screen/layout'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSession} from '@/state/session'
import type {LobbyActions} from './actions'

interface Props {
  home: boolean
  actions: Pick<LobbyActions, 'lesson' | 'friends' | 'close'>
}

/** The game's name; beside it one's own face, or the way out. */
export function LobbyHead({home, actions}: Props) {
  const {t} = useLingui()
  const {row, mirror} = useReading()
  const {currentAccount} = useSession()
  // May still be undefined when the account is there. Spreading undefined adds nothing, so the
  // account's own fields stand and the avatar falls to null. Where both have a field, the
  // profile's comes later and wins.
  const profile = useCurrentAccountProfile()
  // The lobby's head asks as if no match were open. Without a door the name moves to the start of
  // the line.
  const door = hostDoor({home, game: false})
  return (
    <View style={[styles.head, row]}>
      {door && (
        <GlassCircle
          testID="sigLobbyClose"
          size={CORNER_SIZE}
          label={t`Back`}
          hint={t`Leaves the game`}
          onPress={actions.close}
        >
          <View style={mirror}>
            <ArrowLeft size="md" style={{color: S.text}} />
          </View>
        </GlassCircle>
      )}
      <Text accessibilityRole="header" maxFontSizeMultiplier={1.3} style={styles.name}>
        {t(GAME_NAME.sig)}
      </Text>
      {home && (
        <ProfileAvatarButton
          face={
            currentAccount
              ? myFace({...currentAccount, ...profile, avatar: profile?.avatar ?? null})
              : null
          }
          lesson={actions.lesson}
          friends={currentAccount && actions.friends}
        />
      )}
    </View>
  )
}

/**
 * The least height is that of the corner button, so the line doesn't shrink when there is none.
 * The name takes all the width left over, which pushes the face to the far end.
 */
const styles = StyleSheet.create({
  head: {alignItems: 'center', gap: 12, minHeight: CORNER_SIZE},
  name: {
    flex: 1,
    color: S.text,
    fontSize: 30,
    lineHeight: 38,
    fontWeight: '800',
    textShadowColor: 'rgba(20,10,6,0.6)',
    textShadowRadius: 10,
  },
})

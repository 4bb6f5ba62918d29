/*
 * Builds the head of the player's own profile. With an account it shows the face and the player
 * card, both looked up by did; without one it tells what an account brings and offers to sign in.
 * Below either comes the record of this phone, which doesn't depend on the account and is left out
 * while no games are counted.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {myFace} from '@/lib/voz/screen/face'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useSigPlayerCard} from '@/state/voz/queries/players'
import {useSigRecord} from '@/state/voz/record'
import type {CloseThen} from '../sheets/settings/SettingsSheet'
import {PersonHead} from './PersonHead'
import {compactProfile} from './ProfileHero'
import {ProfileEmpty} from './scores'

/** The player as the others see them, and what this phone knows of their matches. */
export function OwnProfileHead({closeThen}: {closeThen: CloseThen}) {
  const isCompact = compactProfile(useWindowDimensions().height)
  const {currentAccount} = useSession()
  return (
    <>
      {currentAccount ? (
        <SignedIn did={currentAccount.did} handle={currentAccount.handle} isCompact={isCompact} />
      ) : (
        <SignedOut closeThen={closeThen} />
      )}
      <PhoneRecord />
    </>
  )
}

function SignedIn({did, handle, isCompact}: {did: string; handle: string; isCompact: boolean}) {
  const {data: profile} = useProfileQuery({did})
  // Until the profile is there, `profile` is undefined, and spreading it adds nothing: `myFace`
  // then gets did and handle alone. These two come last, so the session's values win over the
  // profile's. If `myFace` has no face to give, the handle serves as the name, without a picture.
  const face = myFace({...profile, did, handle}) ?? {did, name: handle, avatar: null}
  const card = useSigPlayerCard({did, enabled: true})
  return <PersonHead person={face} card={card} isCompact={isCompact} />
}

function SignedOut({closeThen}: {closeThen: CloseThen}) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const {ink, ground} = useSheetInk()
  const haptics = useHaptics()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  // Used twice: as the button's hint for screen readers, and as the note to be read below it.
  const hint = t`With an account you play with friends, and your wins count.`
  return (
    <ProfileEmpty title={t`You play as a guest`}>
      <Press
        testID="sigSignIn"
        role="button"
        accessibilityLabel={t`Sign in`}
        accessibilityHint={hint}
        onPress={() => {
          haptics('Light')
          // Handed over as a callback, so that `closeThen` decides when it runs. Called directly,
          // it would open the sign-in view at once, with the sheet still there.
          closeThen(() => setShowLoggedOut(true))
        }}
        style={[styles.signIn, selfStart, {backgroundColor: ink}]}
      >
        <Text style={[styles.word, {color: ground}]}>{t`Sign in`}</Text>
      </Press>
      <Text style={styles.note}>{hint}</Text>
    </ProfileEmpty>
  )
}

/** The matches on this phone, whoever is signed in. */
function PhoneRecord() {
  const {t, i18n} = useLingui()
  // Joins label and value into one spoken text. Each chip is a single accessible element, so a
  // screen reader doesn't read its two texts apart.
  const named = useNamed()
  const {row} = useReading()
  const {games, wins, kills, bestStreak} = useSigRecord()
  // With no games there is not even a heading. This stands below the hooks, which have to run on
  // each render.
  if (!games) return null
  // Wins are set against all games, so 7 wins in 12 games read 7/12. The chip for the streak comes
  // from 2 on: with a `bestStreak` of 1 there are two chips, with 3 there are three.
  const chips = [
    {key: 'won', value: `${i18n.number(wins)}/${i18n.number(games)}`, label: t`won`},
    {key: 'killed', value: i18n.number(kills), label: t`taken`},
    ...(bestStreak > 1
      ? [{key: 'run', value: i18n.number(bestStreak), label: t`wins in a row`}]
      : []),
  ]
  return (
    <View style={styles.record}>
      <Text accessibilityRole="header" style={styles.head}>
        {t`On this phone`}
      </Text>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {chips.map(({key, value, label}) => (
          <View
            key={key}
            accessible
            accessibilityLabel={named(label, value)}
            style={[row, styles.chip]}
          >
            <Text style={[styles.value, a.tabular]}>{value}</Text>
            <Text style={styles.label}>{label}</Text>
          </View>
        ))}
      </View>
    </View>
  )
}

/**
 * The button's least height, from which its rounded ends are measured too.
 */
const SIGN_IN_H = 44

const styles = StyleSheet.create({
  signIn: {
    minHeight: SIGN_IN_H,
    paddingHorizontal: 22,
    marginVertical: 8,
    borderRadius: scap(SIGN_IN_H),
    justifyContent: 'center',
  },
  word: {fontSize: SFONT.strong, fontWeight: '600'},
  note: {color: S.textSoft, fontSize: SFONT.mid, lineHeight: 19},
  record: {gap: 8, paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
  head: {color: S.textSoft, fontSize: SFONT.mid, fontWeight: '600'},
  chip: {
    minHeight: 28,
    alignItems: 'baseline',
    gap: 5,
    paddingHorizontal: 11,
    paddingVertical: 4,
    borderRadius: 14,
    backgroundColor: S.chipQuiet,
  },
  value: {color: S.text, fontSize: SFONT.mid, fontWeight: '700'},
  label: {color: S.textSoft, fontSize: SFONT.body},
})

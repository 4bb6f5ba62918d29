/*
 * Shows the settings in a sheet and leads on from there to friends, rules, the lesson, signing out
 * and deleting the account. SettingsSheet owns the opening and closing and wraps the callbacks so
 * that the sheet is closed before the next step; SettingsPage lays out the rows and leaves out
 * those whose callback is missing. The rows for notifications and the account are mounted only
 * with a session, so their hooks don't run without one. Signing out asks in a notice before it
 * touches the session.
 */
import {useLingui as useTexts} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useRef} from 'react'
import {useWindowDimensions} from 'react-native'
import {mayChangeAccount} from '@/base/account-scope'
import {useOnce} from '@/base/useOnce'
import {ArrowBoxLeft_Stroke2_Corner0_Rounded as Out} from '@/components/icons/ArrowBoxLeft'
import {Bell_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell'
import {BubbleQuestion_Stroke2_Corner0_Rounded as Rules} from '@/components/icons/BubbleQuestion'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {Play_Stroke2_Corner0_Rounded as Lesson} from '@/components/icons/Play'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
  SheetSwitchRow,
} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import {useWhatIsLost} from '@/components/settings/useWhatIsLost'
import {BESIDE_FROM, Beside} from '@/components/voz/people/Beside'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession, useSessionApi} from '@/state/session'
import {askToDeleteAccount} from '@/state/voz/delete-account'
import type {VozAtGame} from '@/state/voz/profile-target'
import {openPhoneSettings, usePushState} from '@/state/voz/push'
import {LanguageChips} from './LanguageChips'

/** Closes the sheet and takes the next step once it has left. */
export type CloseThen = (step?: () => void) => void

/** As long as a sheet takes to leave. */
const LEAVE_MS = 300
/** Of the window's height, where the sheet rests under one's own profile. */
const HEAD_REST_SHARE = 0.86

interface Props {
  open: boolean
  onClose: () => void
  onRules: () => void
  /**
   * Without it the lesson has no row; the same holds for `onFriends`.
   */
  onLesson?: () => void
  onFriends?: () => void
  /** The player's own profile, above the settings. */
  head?: (closeThen: CloseThen) => ReactNode
  /**
   * Only handed on to the language chips, which word their question by it.
   */
  atGame?: VozAtGame
}

/** What can be set in the board game, and in the games edition as a whole. */
export function SettingsSheet({open, onClose, onRules, onLesson, onFriends, head, atGame}: Props) {
  const {t} = useLingui()
  // Gives the sheet its `rest`, but only under a `head`: a window 800 high rests at Math.round(800
  // * 0.86) = 688.
  const {height} = useWindowDimensions()
  // Timers of the steps still to come, in a ref so that a render doesn't lose them. Those that
  // have fired stay in the set, where clearing them does nothing.
  const steps = useRef(new Set<ReturnType<typeof setTimeout>>())
  useEffect(() => {
    // The set is filled later but never replaced, so the one read at mount also holds every timer
    // added after it. Leaving the tree within LEAVE_MS thus cancels the step.
    const waiting = steps.current
    return () => waiting.forEach(clearTimeout)
  }, [])
  // Closes first and runs the step LEAVE_MS later; without a step it only closes. Each call sets
  // its own timer, and a second call doesn't cancel the first.
  const closeThen: CloseThen = step => {
    onClose()
    if (step) steps.current.add(setTimeout(step, LEAVE_MS))
  }
  const title = head ? t`Your profile` : t`Settings`
  return (
    <MirvakSheet
      open={open}
      onClose={onClose}
      label={title}
      tone="dusk"
      rest={head && Math.round(height * HEAD_REST_SHARE)}
      testID="sigSettingsSheet"
    >
      <SettingsPage
        title={title}
        head={head?.(closeThen)}
        atGame={atGame}
        onRules={() => closeThen(onRules)}
        onLesson={
          onLesson &&
          (() => {
            // Unlike rules and friends, the lesson doesn't wait for LEAVE_MS: it begins in the
            // same tap, right after the closing.
            onClose()
            onLesson()
          })
        }
        onFriends={onFriends && (() => closeThen(onFriends))}
      />
    </MirvakSheet>
  )
}

/**
 * The callbacks arrive already wrapped by SettingsSheet, so the rows can call them directly.
 * `head` is the drawn node here, no longer the function that makes it.
 */
interface PageProps extends Pick<Props, 'atGame' | 'onRules' | 'onLesson' | 'onFriends'> {
  title: string
  head: ReactNode
}

/**
 * With a `head` the sheet isn't fitted to its content, and from BESIDE_FROM on the head may stand
 * beside the rows. Without one `fit` is on and `Beside` stays off at any width.
 */
function SettingsPage({title, head, atGame, onRules, onLesson, onFriends}: PageProps) {
  const {t} = useLingui()
  const {rtl} = useReading()
  const {width} = useWindowDimensions()
  const {hasSession} = useSession()
  return (
    <SheetScroll fit={!head}>
      <SheetHead title={title} />
      <Beside on={!!head && width >= BESIDE_FROM} rtl={rtl} head={head}>
        {(onFriends || onLesson || hasSession) && (
          <SheetGroup>
            {onFriends && (
              <SheetRow
                testID="sigSettingsFriends"
                icon={People}
                label={t`Friends`}
                hint={t`Who plays, and whom you follow`}
                onPress={onFriends}
              />
            )}
            {hasSession && <NotificationsRow />}
          </SheetGroup>
        )}
        <SheetSectionTitle title={t`Language`} />
        <LanguageChips atGame={atGame} />
        <SheetSectionTitle title={t`The game`} />
        <SheetGroup>
          <SheetRow
            testID="sigSettingsRules"
            icon={Rules}
            label={t`Rules`}
            hint={t`Throws, ways and what they mean`}
            onPress={onRules}
          />
          {onLesson && (
            <SheetRow
              testID="sigSettingsLesson"
              icon={Lesson}
              label={t`Learn to play`}
              hint={t`A short match that explains itself`}
              onPress={onLesson}
            />
          )}
        </SheetGroup>
        {hasSession && <AccountRows />}
      </Beside>
    </SheetScroll>
  )
}

function NotificationsRow() {
  const {t} = useLingui()
  // The switch never sets itself; it shows what `state` says. In 'ask' a tap asks for permission,
  // in every other state it opens the phone's settings, so turning notifications off leads there
  // as well. Until there is a state the switch is disabled.
  const {state, ask} = usePushState(true)
  return (
    <SheetSwitchRow
      testID="sigSettingsPush"
      icon={Bell}
      label={t`Notifications`}
      note={state === 'off' ? t`Your phone is blocking them. Tap to open its settings.` : undefined}
      hint={t`Tells you when somebody invites you to play`}
      value={state === 'on'}
      disabled={!state}
      onChange={() => void (state === 'ask' ? ask() : openPhoneSettings())}
    />
  )
}

function AccountRows() {
  const {t} = useLingui()
  // The plain translator can be handed on as a value, as `askToDeleteAccount` needs it; the
  // macro's `t` serves the texts written here.
  const {_} = useTexts()
  const haptics = useHaptics()
  const {once} = useOnce()
  const {currentAccount} = useSession()
  const {logoutCurrentAccount, removeAccount} = useSessionApi()
  const whatIsLost = useWhatIsLost()
  const signOut = async () => {
    haptics('Light')
    // If `whatIsLost` gives nothing, the filter drops it and this sentence stands alone, without a
    // space before it.
    const keepsPlaying = t`You can keep playing against the house. To play with your friends, sign in again.`
    const answer = await showNotice({
      title: t`Sign out?`,
      body: [whatIsLost(), keepsPlaying].filter(Boolean).join(' '),
      actions: [
        {key: 'out', label: t`Sign out`, tone: 'strong'},
        {key: 'stay', label: t`Cancel`},
      ],
    })
    // The order matters: `mayChangeAccount` is awaited only after a clear yes, and the account is
    // signed out only if it agrees as well.
    if (answer === 'out' && (await mayChangeAccount(true))) logoutCurrentAccount('Settings')
  }
  return (
    <>
      <SheetSectionTitle title={t`Account`} />
      <SheetGroup>
        <SheetRow
          testID="sigSettingsSignOut"
          icon={Out}
          label={t`Sign out`}
          chevron={false}
          onPress={() => once(signOut)}
        />
        <SheetRow
          testID="sigSettingsDelete"
          icon={Trash}
          tint="rgba(220,80,70,1)"
          label={t`Delete the account`}
          hint={t`Asks twice first`}
          chevron={false}
          onPress={() =>
            once(() => askToDeleteAccount(_, () => currentAccount && removeAccount(currentAccount)))
          }
        />
      </SheetGroup>
    </>
  )
}

/*
 * Catches the link by which people come back from the provider and covers the window while the
 * network is asked about their age. The provider component reads the link that started the app as
 * well as later ones, and keeps the open state in a context. The overlay reads that context and
 * mounts a fresh poll for each opening. The poll ends in success or failure, and closing the
 * overlay calls it off.
 */
import {useLingui} from '@lingui/react/macro'
import {createContext, type ReactNode, useContext, useEffect, useEffectEvent, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {FocusScope} from '@/components/controls/FocusScope'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {FullWindowOverlay} from '@/components/Layout/FullWindowOverlay'
import {Loader} from '@/components/Loader/Loader'
import {Layer} from '@/components/layer/Layer'
import {H3, P} from '@/components/Text/Text'
import {atoms as a, useBreakpoints, useStatusColors, useTheme} from '@/components/theme'
import {type RedirectOverlayState, readReturnLink} from '@/lib/age/return-link'
import {getInitialLink, onLink} from '@/platform/links'
import {pollForAssurance} from '@/state/age/verification'
import {useAnalytics} from '@/state/analytics/analytics'
import {useAgent, useSession} from '@/state/session'

interface RedirectOverlayControls {
  isOpen: boolean
  /** Rises with each opening: a link that comes while an older answer shows asks anew. */
  opening: number
  open: (state: RedirectOverlayState) => void
  close: () => void
}

/**
 * Stands in where no provider is above: the overlay stays shut, and opening or closing does
 * nothing.
 */
const RedirectOverlayContext = createContext<RedirectOverlayControls>({
  isOpen: false,
  opening: 0,
  open() {},
  close() {},
})
RedirectOverlayContext.displayName = 'RedirectOverlayContext'

export const useRedirectOverlayContext = () => useContext(RedirectOverlayContext)

/** The link that opened the app counts once, even when the app is rebuilt for another language. */
let hasReadStart = false

interface ProviderProps {
  children?: ReactNode
  /** Gives the link that opened the app. */
  getStartLink?: () => Promise<string | null | undefined>
}

export function Provider({children, getStartLink = getInitialLink}: ProviderProps) {
  const did = useSession().currentAccount?.did
  const [{state, opening}, set] = useState<{state?: RedirectOverlayState; opening: number}>({
    opening: 0,
  })
  // Counts up from the state before, so two openings in quick succession still get different
  // numbers: from 0 the first gives 1 and the second 2.
  const open = (next: RedirectOverlayState) =>
    set(before => ({state: next, opening: before.opening + 1}))
  // Keeps the count. If it went back to 0, a later opening could share its number with an earlier
  // one.
  const close = () => set(before => ({...before, state: undefined}))
  // An effect event sees the account of the latest render, although the effect below subscribes
  // just once. A plain closure would go on comparing links with whoever was signed in at mounting.
  const follow = useEffectEvent((link: string | null | undefined) => {
    const returned = readReturnLink(link)
    // Anybody can send such a link: it only counts for whoever is signed in.
    if (returned && returned.actorDid === did) open(returned)
  })
  // A start link that can't be read is treated as no link at all.
  const readStart = useEffectEvent(() => getStartLink().then(follow, () => undefined))
  useEffect(() => {
    if (!hasReadStart) {
      // Set before the reading begins, so that a second mounting in the meantime does not read the
      // same link again. The flag lives in the module and therefore outlasts this component.
      hasReadStart = true
      void readStart()
    }
    // The check mostly ends while the app waits behind the browser.
    return onLink(link => follow(link))
  }, [])
  return (
    <RedirectOverlayContext value={{isOpen: !!state, opening, open, close}}>
      {children}
    </RedirectOverlayContext>
  )
}

/** Takes over the window when people come back from the provider, until the network knows. */
export function RedirectOverlay() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {gtPhone} = useBreakpoints()
  const {height} = useWindowDimensions()
  const {isOpen, opening, close} = useRedirectOverlayContext()
  // Closing unmounts everything below, and the cleanup in `useAssurance` then tells the poll that
  // it is no longer wanted.
  if (!isOpen) return null
  return (
    <FullWindowOverlay>
      <Layer above leave={close}>
        <View
          role="dialog"
          accessibilityViewIsModal
          aria-label={t`Your age check`}
          style={[
            a.absolute,
            a.inset_0,
            a.align_center,
            atoms.bg,
            gtPhone ? a.p_4xl : a.p_xl,
            {paddingTop: height * 0.35},
          ]}
        >
          <FocusScope>
            <View accessibilityLabel={t`Your age check`} style={{width: 300}}>
              <Waiting key={opening} />
            </View>
          </FocusScope>
        </View>
      </Layer>
    </FullWindowOverlay>
  )
}

function Waiting() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  const {close} = useRedirectOverlayContext()
  const isAssured = useAssurance()
  const texts = {
    waiting: [t`One moment…`, t`We’re asking the network whether your age is confirmed.`],
    success: [t`Your age is confirmed`, t`Thank you. Everything is open to you now.`],
    failure: [
      t`Not confirmed yet`,
      t`This can take a while. Come back later: you don’t have to do anything else.`,
    ],
  }
  // Three answers share two values: undefined is still waiting, true is confirmed, false is not
  // yet. Undefined must be tested first, or waiting would read as a failure.
  const [title, text] =
    isAssured === undefined ? texts.waiting : isAssured ? texts.success : texts.failure
  return (
    <View accessibilityLiveRegion="polite" style={[a.align_center, a.gap_md]}>
      {isAssured === undefined && <Loader size={56} />}
      {isAssured && <CircleCheck size={56} style={{color: success}} />}
      <H3 style={a.text_center}>{title}</H3>
      <P style={[a.text_center, atoms.text_contrast_high]}>{text}</P>
      <Button
        label={isAssured ? t`Continue` : t`Close`}
        size="large"
        color={isAssured ? 'primary' : 'secondary'}
        onPress={close}
        style={[a.self_stretch, a.mt_md]}
      >
        <ButtonText>{isAssured ? t`Continue` : t`Close`}</ButtonText>
      </Button>
    </View>
  )
}

/** Whether the network now says that the account's age is assured; nothing while it is asked. */
function useAssurance(): boolean | undefined {
  const agent = useAgent()
  const {metric} = useAnalytics()
  // Starts undefined with each mounting. The overlay uses `opening` as the key, so when a second
  // link raises it from 1 to 2, the old answer is dropped and a new poll begins.
  const [isAssured, setIsAssured] = useState<boolean>()
  const poll = useEffectEvent(async (isWanted: () => boolean) => {
    metric('ageAssurance:redirectDialogOpen')
    const result = await pollForAssurance(agent, isWanted)
    // No result means no verdict: the text stays at waiting, and neither success nor failure is
    // counted.
    if (result === undefined) return
    setIsAssured(result)
    metric(result ? 'ageAssurance:redirectDialogSuccess' : 'ageAssurance:redirectDialogFail')
  })
  useEffect(() => {
    // Belongs to this one run of the effect. The poll gets a function and not the value, so it can
    // see the change that the cleanup makes while it is still running.
    let isShown = true
    void poll(() => isShown)
    return () => {
      isShown = false
    }
  }, [])
  return isAssured
}

/*
 * Asks for an e-mail address and a language, has the provider write to that address, and then
 * tells people to look in their inbox. The dialog holds one piece of state, the address written
 * to, which decides between the form and the closing message. The form checks its input first,
 * calls the network next, and hands the address up only when that call has succeeded. Failures are
 * turned into words by one helper and shown in the form, or in a toast if the form is no longer in
 * sight.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {isXrpcError} from '@/atproto/xrpc'
import {useIsHere} from '@/base/useIsHere'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {useAnnounced} from '@/components/kit/announced'
import {SimpleInlineLinkText} from '@/components/Link/Link'
import {Loader} from '@/components/Loader/Loader'
import {H3, P, Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {beginErrorCode, checkEmail, type EmailCheck} from '@/lib/age/begin-errors'
import {useCleanError} from '@/lib/errors/texts'
import {useTLDs} from '@/lib/strings/email-address'
import {isPhoneAccountEmail} from '@/lib/strings/phone-number'
import {forceLTR} from '@/lib/strings/text'
import {convertToKWSSupportedLanguage, KWS_SUPPORTED_LANGS, urls} from '@/state/age/provider'
import {useBeginAgeAssurance} from '@/state/age/verification'
import {useAnalytics} from '@/state/analytics/analytics'
import {useLanguagePrefs} from '@/state/preferences'
import {useSession} from '@/state/session'
import {useIsInSight} from '@/state/shell/in-sight'
import {AgeAssuranceBadge} from './AgeAssuranceBadge'
import {LanguageSelect} from './LanguageSelect'
import {SupportCode, useCreateSupportLink} from './support-link'

export {useDialogControl} from '@/components/Dialog'

/** Has the provider write to the user, who then confirms their age outside the app. */
export function AgeAssuranceInitDialog({control}: {control: Dialog.DialogControl}) {
  const {t} = useLingui()
  // Serves both as the address to show and as the switch between the two views: undefined means
  // the form. It is cleared when the dialog closes, so the next opening begins with the form
  // again.
  const [sentTo, setSentTo] = useState<string>()
  return (
    <Dialog.Outer
      control={control}
      nativeOptions={{preventExpansion: true}}
      onClose={() => setSentTo(undefined)}
    >
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Confirm your age`}>
        {sentTo ? <Begun email={sentTo} /> : <Form onBegun={setSentTo} />}
        <Dialog.Close />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

function Form({onBegun}: {onBegun: (email: string) => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {metric} = useAnalytics()
  const {currentAccount} = useSession()
  const {appLanguage} = useLanguagePrefs()
  const domains = useTLDs()
  const failureText = useFailureText()
  const {mutateAsync: begin, isPending} = useBeginAgeAssurance()
  const known = currentAccount?.email
  // The account's own address is filled in, unless `isPhoneAccountEmail` recognises it, in which
  // case the field starts empty. This is an initial value: a later change of the account's address
  // does not overwrite what was typed.
  const [email, setEmail] = useState(known && !isPhoneAccountEmail(known) ? known : '')
  // Undefined until the field is left with something in it or the form is submitted, so nobody is
  // corrected while typing an address for the first time.
  const [check, setCheck] = useState<EmailCheck>()
  // Starts from the app's language where the provider has a match. It may be empty, and `submit`
  // then asks for a choice instead of guessing one.
  const [language, setLanguage] = useState(() => convertToKWSSupportedLanguage(appLanguage))
  const [hasNoLanguage, setHasNoLanguage] = useState(false)
  const [failure, setFailure] = useState<Failure>()
  // Called as a function after the request has ended, because by then the form may have gone out
  // of sight.
  const isInSight = useIsHere(useIsInSight())

  // A doubtful address gets a hint but is not held back: only 'invalid' stops the sending and
  // disables the button.
  const doubt = check === 'maybe' && t`Is this address spelt right? If so, just continue.`
  useAnnounced(doubt)

  const submit = async () => {
    if (isPending) return
    const address = email.trim()
    // Both old complaints are cleared before the new checks, so that a message from the last
    // attempt does not stand beside a new one.
    setHasNoLanguage(false)
    setFailure(undefined)
    // Counted before the checks, so an attempt that ends at a bad address or a missing language is
    // counted too.
    metric('ageAssurance:initDialogSubmit')
    const result = checkEmail(address, domains)
    setCheck(result)
    // The address is judged before the language. If both are wrong, only the address is complained
    // of, and the language comes up at the next attempt.
    if (result === 'invalid') return
    if (!language) return setHasNoLanguage(true)
    try {
      await begin({email: address, language})
      // Reached only when the request has succeeded. It sets `sentTo` in the dialog, which
      // replaces this form with the closing message.
      onBegun(address)
    } catch (error) {
      metric('ageAssurance:initDialogError', {code: beginErrorCode(error)})
      // Made from the trimmed address that was really sent, not from the field, which may have
      // been edited while the request ran.
      const why = failureText(error, address)
      if (isInSight()) setFailure(why)
      else Toast.showError(error, why.words)
    }
  }

  return (
    <View style={a.gap_lg}>
      <View style={a.gap_sm}>
        <AgeAssuranceBadge />
        <H3>{t`Confirm your age`}</H3>
        <P style={atoms.text_contrast_high}>
          <Trans>
            <SimpleInlineLinkText to={urls.kwsHome} label={t`Who is KWS?`}>
              KWS
            </SimpleInlineLinkText>{' '}
            checks ages for the network. It will send you an e-mail that takes you through it.
          </Trans>
        </P>
      </View>
      <View style={a.gap_sm}>
        <TextField.Root isInvalid={check === 'invalid'}>
          <TextField.Icon icon={Envelope} />
          <TextField.Input
            label={t`E-mail address`}
            value={email}
            onChangeText={text => {
              setEmail(text)
              // What was said of the address is brought up to date as it is put right.
              if (check) setCheck(checkEmail(text.trim(), domains))
            }}
            onBlur={() => email && setCheck(checkEmail(email.trim(), domains))}
            autoComplete="email"
            autoCapitalize="none"
            keyboardType="email-address"
            style={{writingDirection: 'ltr'}}
          />
        </TextField.Root>
        {check === 'invalid' && <Problem words={t`This is not an e-mail address yet.`} />}
        {doubt && (
          <Text accessibilityRole="alert" style={[a.text_sm, atoms.text_contrast_high]}>
            {doubt}
          </Text>
        )}
        <View style={a.flex_row}>
          <LanguageSelect
            label={t`Language of the e-mail`}
            items={KWS_SUPPORTED_LANGS}
            value={language}
            onChange={chosen => {
              setLanguage(chosen)
              // Any choice answers the complaint about a missing language, so it goes at once and
              // not at the next submit.
              setHasNoLanguage(false)
            }}
          />
        </View>
        {hasNoLanguage && <Problem words={t`Please choose the language of the e-mail.`} />}
      </View>
      {failure && <Problem {...failure} />}
      <Button
        label={t`Send me the e-mail`}
        size="large"
        color="primary"
        disabled={isPending || check === 'invalid'}
        onPress={submit}
      >
        <ButtonText>{t`Send me the e-mail`}</ButtonText>
        {isPending && <ButtonIcon icon={Loader} />}
      </Button>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        <Trans>
          KWS has its own{' '}
          <SimpleInlineLinkText to={urls.kwsTermsOfUse} label={t`The terms of KWS`}>
            terms
          </SimpleInlineLinkText>{' '}
          and{' '}
          <SimpleInlineLinkText to={urls.kwsPrivacyPolicy} label={t`The privacy policy of KWS`}>
            privacy policy
          </SimpleInlineLinkText>
          .
        </Trans>
      </Text>
    </View>
  )
}

/**
 * The words have to stand on their own, since they are what is announced and what a toast shows.
 */
interface Failure {
  words: string
  /** The same with a link in it. */
  shown?: ReactNode
}

/**
 * Without `shown` the words are both seen and announced. With it, people see the version that has
 * a link, while the plain words are still the ones announced.
 */
function Problem({words, shown = words}: Failure) {
  const {danger} = useStatusColors()
  useAnnounced(words)
  return (
    <Text accessibilityRole="alert" style={[a.text_sm, a.leading_snug, {color: danger}]}>
      {shown}
    </Text>
  )
}

/** What to tell people when the provider could not be asked. */
function useFailureText() {
  const {t} = useLingui()
  const cleanError = useCleanError()
  const createSupportLink = useCreateSupportLink()
  // The address is needed for the link to support, which carries it along with a code for the kind
  // of trouble.
  return (error: unknown, email: string): Failure => {
    const code = beginErrorCode(error)
    // Two codes get an answer of their own, because people can do something about them: try
    // another address, or write to support. All others go on to the general texts below.
    if (code === 'InvalidEmail') {
      return {words: t`KWS can’t write to this address. Please try another one.`}
    }
    if (code === 'DidTooLong') {
      const to = createSupportLink({code: SupportCode.AA_DID, email})
      const shown = (
        <Trans>
          KWS can’t check this account.{' '}
          <SimpleInlineLinkText to={to} label={t`Write to support`}>
            Write to us
          </SimpleInlineLinkText>{' '}
          and we’ll help.
        </Trans>
      )
      return {words: t`KWS can’t check this account. Write to us and we’ll help.`, shown}
    }
    // Errors from the network's XRPC calls skip `cleanError`, so both texts are undefined and the
    // general sentence is used. For other errors the cleaned text comes first, then the raw one,
    // and the general sentence if both are empty.
    const {clean, raw} = isXrpcError(error) ? {} : cleanError(error)
    return {words: clean || raw || t`That did not work. Please try again in a moment.`}
  }
}

/**
 * Closing by the button here also runs the dialog's `onClose`, which forgets the address.
 */
function Begun({email}: {email: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  const {close} = Dialog.useDialogContext()
  // An address reads from left to right even inside a sentence in a right-to-left language, where
  // its parts could otherwise appear out of order.
  const address = forceLTR(email)
  return (
    <View style={a.gap_lg}>
      <View style={[a.gap_sm, a.align_center]}>
        <CircleCheck size={56} style={{color: success}} />
        <H3 style={a.text_center}>{t`Check your inbox`}</H3>
        <P style={[a.text_center, atoms.text_contrast_high]}>
          {t`KWS is writing to ${address}. Open its e-mail on this phone: the link at the end brings you back here.`}
        </P>
      </View>
      <Button label={t`Done`} size="large" color="primary" onPress={() => close()}>
        <ButtonText>{t`Done`}</ButtonText>
      </Button>
    </View>
  )
}

import {useLingui} from '@lingui/react/macro'
import {type ReactNode, type Ref, useRef} from 'react'
import {
  Pressable,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  View,
} from 'react-native'
import {IslandGlass} from '@/components/glass/surfaces'
import {ArrowRight_Stroke2_Corner0_Rounded as Arrow} from '@/components/icons/ArrowRight'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import type {IconComponent} from '@/components/icons/template'
import {useCapsuleText} from '@/components/island/capsule'
import {FIELD_H, FIELD_INSET} from '@/components/island/measures'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {personName} from '@/components/studio-kit/names'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {displayHandle} from '@/lib/strings/handles'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import type {SessionAccount} from '@/state/session'
import {useSignInAgain} from './useSignInAgain'

interface Props {
  account: SessionAccount
  onSignedIn: () => void
  /** Closes the island, and goes on from there. */
  onLeave: (after: () => void) => void
}

/** By then the new field is there. */
const FOCUS_AFTER = 250

/** Whose account it is, and the one thing that is missing: the password. */
export function IslandSignIn({account, onSignedIn, onLeave}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {requestSwitchToAccount} = useLoggedOutViewControls()
  const codeField = useRef<TextInputInstance>(null)
  const form = useSignInAgain({
    account,
    onSignedIn,
    onCodeNeeded: () => setTimeout(() => codeField.current?.focus(), FOCUS_AFTER),
  })
  const {isCodeShown, isBusy, error, submit} = form
  const go = <GoButton isBusy={isBusy} onPress={() => void submit()} />
  const enter: TextInputProps = {
    returnKeyType: 'go',
    submitBehavior: 'submit',
    onSubmitEditing: () => void submit(),
  }
  return (
    <View style={styles.form}>
      <Face account={account} />
      <Text
        accessibilityLiveRegion="polite"
        style={[
          styles.small,
          styles.side,
          error ? [a.font_semi_bold, {color: palette.negative_500}] : atoms.text_contrast_medium,
        ]}
      >
        {error || t`Enter your password to continue with this account.`}
      </Text>
      <View style={styles.fields}>
        <Field
          {...enter}
          icon={Lock}
          testID="islandSignInPassword"
          label={t`Password`}
          value={form.password}
          onChangeText={form.setPassword}
          secureTextEntry
          autoComplete="current-password"
          textContentType="password"
        >
          {!isCodeShown && go}
        </Field>
        {isCodeShown && (
          <Field
            {...enter}
            ref={codeField}
            icon={Ticket}
            testID="islandSignInCode"
            label={t`Code from your e-mail`}
            value={form.code}
            onChangeText={form.setCode}
            autoCapitalize="characters"
            autoComplete="one-time-code"
            textContentType="oneTimeCode"
          >
            {go}
          </Field>
        )}
      </View>
      <View style={styles.links}>
        <SmallLink
          label={t`Forgot your password?`}
          onPress={() => onLeave(() => requestSwitchToAccount({requestedAccount: account.did}))}
        />
      </View>
    </View>
  )
}

function Face({account}: {account: SessionAccount}) {
  const {i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {data: profile} = useProfileQuery({did: account.did})
  const name = personName(i18n, profile ?? account)
  return (
    <View style={[a.align_center, styles.side]}>
      <UserAvatar size={52} avatar={profile?.avatar} name={name} />
      <Text emoji numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <Text numberOfLines={1} style={[styles.handle, text_contrast_medium]}>
        {displayHandle(account.handle)}
      </Text>
    </View>
  )
}

interface FieldProps extends TextInputProps {
  ref?: Ref<TextInputInstance>
  icon: IconComponent
  label: string
  children?: ReactNode
}

function Field({icon: Icon, label, children, ...input}: FieldProps) {
  const typed = useCapsuleText()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const quiet = atoms.text_contrast_medium.color
  return (
    <IslandGlass height={FIELD_H} lift="soft">
      <View style={[styles.field, reading.row, reading.paddingStart(18), reading.paddingEnd(8)]}>
        <Icon size="md" style={[a.flex_shrink_0, {color: quiet}]} />
        <TextInput
          autoCapitalize="none"
          autoCorrect={false}
          spellCheck={false}
          {...input}
          accessibilityLabel={label}
          placeholder={label}
          placeholderTextColor={quiet}
          selectionColor={palette.primary_500}
          style={[styles.input, typed, atoms.text, reading.typed]}
        />
        {children}
      </View>
    </IslandGlass>
  )
}

function GoButton({isBusy, onPress}: {isBusy: boolean; onPress: () => void}) {
  const {t} = useLingui()
  const reading = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      testID="islandSignInGo"
      role="button"
      accessibilityLabel={t`Sign in`}
      aria-busy={isBusy}
      hitSlop={8}
      {...press(onPress)}
      style={({pressed}) => [styles.go, pressed && PRESSED]}
    >
      {isBusy ? (
        <Loader size="md" />
      ) : (
        <Arrow size="md" style={[{color: '#FFFFFF'}, reading.mirror]} />
      )}
    </Pressable>
  )
}

function SmallLink({label, onPress}: {label: string; onPress: () => void}) {
  const press = useIslandPress()
  const {palette} = useTheme()
  return (
    <Pressable
      role="link"
      accessibilityLabel={label}
      hitSlop={12}
      {...press(onPress)}
      style={({pressed}) => pressed && PRESSED}
    >
      <Text style={[styles.small, a.font_medium, {color: palette.primary_600}]}>{label}</Text>
    </Pressable>
  )
}

const PRESSED = {opacity: 0.6}

const styles = StyleSheet.create({
  form: {paddingTop: 4, paddingBottom: 12, gap: 12},
  side: {paddingHorizontal: FIELD_INSET + 8},
  name: {
    marginTop: 8,
    fontSize: 20,
    lineHeight: 24,
    fontWeight: '700',
    letterSpacing: -0.3,
    textAlign: 'center',
  },
  handle: {marginTop: 2, fontSize: 15, lineHeight: 20, textAlign: 'center'},
  small: {fontSize: 13, lineHeight: 17, textAlign: 'center'},
  fields: {gap: 12, paddingHorizontal: FIELD_INSET},
  field: {height: FIELD_H, alignItems: 'center', gap: 8},
  input: {
    flex: 1,
    minWidth: 0,
    height: FIELD_H,
    paddingVertical: 0,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  go: {
    width: 34,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ACCENT_RAMP.primary_600,
  },
  links: {flexDirection: 'row', justifyContent: 'center', gap: 10, paddingTop: 2},
})

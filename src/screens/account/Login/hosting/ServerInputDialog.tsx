/*
 * Lets the user pick the app's own service, one used before, or a typed address, and reports the
 * choice when the sheet closes. The content keeps the choice in its state and puts a function that
 * reads it into a ref owned by the outer component. Closing calls that function, so the Done
 * button, the keyboard's done key and a dismissed sheet all take the same path through onClose.
 * Reading the choice also adds a new address to the saved history.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {type RefObject, useEffect, useRef, useState} from 'react'
import {Pressable, useWindowDimensions, View} from 'react-native'
import {MIRVAK_SERVICE} from '@/atproto/services'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {FormField} from '@/components/forms/FormField'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {hostOf, readServiceAddress, rememberAddress} from '@/lib/account/hosting-address'
import {useAnalytics} from '@/state/analytics/analytics'
import * as persisted from '@/state/persisted'

interface Form {
  /** The chosen address, which is remembered with it. */
  getFormState(): string
}

interface Props {
  control: Dialog.DialogControl
  /** The service in force, which a close without a choice leaves as it is. */
  chosen: string
  /**
   * Called on close with the address shown as chosen, even if nothing was changed.
   */
  onSelect: (address: string) => void
}

/** Asks where the account lives. However it is closed, what it shows as chosen is the choice. */
export function ServerInputDialog({control, chosen, onSelect}: Props) {
  const {height} = useWindowDimensions()
  const {metric} = useAnalytics()
  const form = useRef<Form>(null)
  // Kept out here and not in the content, so that the last custom address can fill the field again
  // when the content is mounted anew.
  const [initialCustomAddress, setInitialCustomAddress] = useState('')

  const onClose = () => {
    // The ref is null until the content has been mounted once. Without an address nothing is
    // reported, and the service in force stays.
    const address = form.current?.getFormState()
    if (address) {
      onSelect(address)
      if (address !== MIRVAK_SERVICE) setInitialCustomAddress(address)
    }
    metric('signin:hostingProviderPressed', {
      hostingProviderDidChange: address !== MIRVAK_SERVICE,
    })
  }
  return (
    <Dialog.Outer
      control={control}
      onClose={onClose}
      nativeOptions={{minHeight: height / 2, preventExpansion: true}}
    >
      <Dialog.Handle />
      <Content form={form} chosen={chosen} initialCustomAddress={initialCustomAddress} />
    </Dialog.Outer>
  )
}

interface ContentProps {
  form: RefObject<Form | null>
  chosen: string
  initialCustomAddress: string
}

function Content({form, chosen, initialCustomAddress}: ContentProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {close} = Dialog.useDialogContext()
  // Read from chosen at mount only. From then on the rows and the field decide, and a later change
  // of the prop does not move the mark.
  const [isOwn, setIsOwn] = useState(chosen === MIRVAK_SERVICE)
  // The service of a saved account was never typed here, and must survive a close all the same.
  const [typed, setTyped] = useState(isOwn ? initialCustomAddress : chosen)
  // Read once, so the rows stay put while the sheet is open, and the same array serves below to
  // tell whether anything was added.
  const [history] = useState(() => persisted.get('pdsAddressHistory'))

  // It is asked for the choice once the sheet has gone, so it outlives these fields.
  useEffect(() => {
    // There is no cleanup, so the ref keeps the function of the last render. It is replaced
    // whenever the choice or the text changes; a dependency left out would make a close report an
    // old choice.
    form.current = {
      getFormState() {
        if (isOwn) return MIRVAK_SERVICE
        const address = readServiceAddress(typed)
        const next = rememberAddress(history, address)
        // Arrays are compared by identity, so nothing is written if rememberAddress hands back the
        // one it got. The write is not awaited: the close needs the address at once.
        if (next !== history) void persisted.write('pdsAddressHistory', next)
        return address
      },
    }
  }, [form, isOwn, typed, history])

  // Serves the field and the rows of the history alike. Blank text chooses the own service, any
  // other text chooses itself. Pressing Mirvak sets only isOwn: the text stays in the field but is
  // ignored until it is edited or a row of the history is pressed.
  const type = (text: string) => {
    setTyped(text)
    setIsOwn(!text.trim())
  }
  return (
    <Dialog.ScrollableInner label={t`Hosting service`}>
      <View style={a.gap_lg}>
        <View style={a.gap_xs}>
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
            <Trans>Where is your account?</Trans>
          </Text>
          <Text style={[a.text_sm, atoms.text_contrast_medium]}>
            <Trans>Mirvak is open: you can sign in with an account from another service.</Trans>
          </Text>
        </View>
        <View>
          <Choice isChosen={isOwn} label="Mirvak" onPress={() => setIsOwn(true)} />
          {history.map(address => (
            <Choice
              key={address}
              isChosen={!isOwn && readServiceAddress(typed) === address}
              label={hostOf(address)}
              onPress={() => type(address)}
            />
          ))}
        </View>
        <FormField
          testID="customServerTextInput"
          icon={Globe}
          label={t`Address of another service`}
          isLatin
          placeholder="pds.example.com"
          value={typed}
          onChangeText={type}
          inputMode="url"
          returnKeyType="done"
          onSubmitEditing={() => close()}
        />
        <Button label={t`Done`} size="large" color="primary" onPress={() => close()}>
          <ButtonText>{t`Done`}</ButtonText>
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}

interface ChoiceProps {
  label: string
  isChosen: boolean
  onPress: () => void
}

function Choice({label, isChosen, onPress}: ChoiceProps) {
  const {palette} = useTheme()
  const row = useRow()
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={[row, a.align_center, a.gap_md, {minHeight: 46}]}
    >
      <Text numberOfLines={1} style={[a.flex_1, a.text_lg, isChosen && a.font_semi_bold]}>
        {label}
      </Text>
      {isChosen && <Check size="md" fill={palette.primary_500} />}
    </Pressable>
  )
}

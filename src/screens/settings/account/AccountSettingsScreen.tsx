/*
 * Lays out the account settings in three groups: signing in, the person, and deletion.
 * `phoneOfAccount` looks for a phone number in the account's e-mail, and its result picks the rows
 * of the first group: a number gives one row that writes to support, none gives the rows of
 * `useEmailRows`. Password, username, date of birth and deletion open dialogs that are mounted in
 * `outside`, the e-mail rows open a dialog that is shared through its control, and the badge row
 * goes to another screen.
 */
import {useLingui} from '@lingui/react/macro'
import * as Dialog from '@/components/Dialog'
import {useEmailDialogControl} from '@/components/Dialog/global'
import {At_Stroke2_Corner0_Rounded as At} from '@/components/icons/At'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {Contacts_Stroke2_Corner2_Rounded as Contacts} from '@/components/icons/Contacts'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import {Shield_Stroke2_Corner0_Rounded as Badge} from '@/components/icons/Shield'
import {ShieldCheck_Stroke2_Corner0_Rounded as ShieldCheck} from '@/components/icons/ShieldCheck'
import {Trash_Stroke2_Corner2_Rounded as Trash} from '@/components/icons/Trash'
import {writeToSupport} from '@/components/money/write-to-support'
import {MirvakSettingsScreen, SettingsGroup, SettingsRow} from '@/components/settings/settings-kit'
import {Icon} from '@/components/studio-kit/Icon'
import {Row} from '@/components/studio-kit/Row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors} from '@/components/theme'
import {LONG_DATE} from '@/lib/strings/dates'
import {displayHandle} from '@/lib/strings/handles'
import {phoneOfAccount} from '@/lib/strings/phone-number'
import {forceLTR} from '@/lib/strings/text'
import {ChangeHandleDialog} from '@/screens/settings/handle/ChangeHandleDialog'
import {useAccountEmailState} from '@/state/account/email/account-state'
import {EmailDialogScreenID} from '@/state/account/email/dialog'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {BirthDateSettingsDialog} from './BirthDateSettingsDialog'
import {ChangePasswordDialog} from './ChangePasswordDialog'
import {DeleteAccountDialog} from './DeleteAccountDialog'

/** With what somebody signs in, and who they are. */
export function AccountSettingsScreen() {
  const {t, i18n} = useLingui()
  // The deletion row draws its own text in this colour in place of a `title`, and so is given its
  // accessibility label by hand.
  const {danger} = useStatusColors()
  // Can be missing, so what is read from it below falls back to `undefined` or to an empty handle.
  const {currentAccount} = useSession()
  const {data: preferences} = usePreferencesQuery()
  const navigation = useNavigationDeduped()
  // Each of these controls ties one row to one dialog: the row calls `open`, and the dialog in
  // `outside` gets the same control. A new dialog needs both ends, or its row opens nothing.
  const password = Dialog.useDialogControl()
  const handle = Dialog.useDialogControl()
  const birthDate = Dialog.useDialogControl()
  // The press on the row only opens this dialog; the account is not touched from the row itself.
  const deletion = Dialog.useDialogControl()
  // Called on every render, as hooks must be, even when a phone number leaves its rows unused.
  const emailRows = useEmailRows()
  // The number has no field of its own here but is read out of the e-mail, so the group shows
  // either the phone row or the e-mail rows, not both. Without a number the footnote about a new
  // one goes too.
  const phone = phoneOfAccount(currentAccount?.email)
  // The row prints the date in UTC, because the zone of the device could move it by a day:
  // midnight UTC on 1 May is still 30 April in New York. While the preferences load there is no
  // subtitle, so "Not given yet" shows only once they are there without a date.
  const born = preferences?.birthDate
  return (
    <MirvakSettingsScreen
      title={t`Account`}
      testID="accountSettings"
      outside={
        <>
          <ChangePasswordDialog control={password} />
          <ChangeHandleDialog control={handle} />
          <BirthDateSettingsDialog control={birthDate} />
          <DeleteAccountDialog control={deletion} />
        </>
      }
    >
      <SettingsGroup
        title={t`Signing in`}
        footnote={phone && t`Do you get a new number? Write to us before the old one is gone.`}
      >
        {phone ? (
          <SettingsRow
            icon={Contacts}
            title={t`Phone number`}
            subtitle={forceLTR(phone)}
            accessibilityHint={t`Writes to us`}
            onPress={() =>
              void writeToSupport({
                subject: t`My phone number changes`,
                body: `@${currentAccount?.handle ?? ''}, ${phone}`,
              })
            }
          />
        ) : (
          emailRows
        )}
        <SettingsRow icon={Lock} title={t`Password`} onPress={password.open} />
      </SettingsGroup>
      <SettingsGroup title={t`About you`}>
        <SettingsRow
          icon={At}
          title={t`Username`}
          subtitle={displayHandle(currentAccount?.handle ?? '')}
          onPress={handle.open}
        />
        <SettingsRow
          icon={Calendar}
          title={t`Date of birth`}
          subtitle={
            preferences &&
            (born ? i18n.date(born, {...LONG_DATE, timeZone: 'UTC'}) : t`Not given yet`)
          }
          onPress={birthDate.open}
        />
        <SettingsRow
          testID="badgeRow"
          icon={Badge}
          title={t`Badge`}
          subtitle={t`Shows people that you are who you say you are`}
          subtitleWhole
          onPress={() => navigation.navigate('VerificationRequest')}
        />
      </SettingsGroup>
      <SettingsGroup>
        <Row
          testID="deleteAccount"
          leading={<Icon icon={Trash} size="lg" tone="negative" />}
          accessibilityLabel={t`Delete the account`}
          onPress={deletion.open}
        >
          <Text style={[a.text_md, a.font_medium, {color: danger}]}>{t`Delete the account`}</Text>
        </Row>
      </SettingsGroup>
    </MirvakSettingsScreen>
  )
}

/** Not for those who sign in with a phone number: their address is made up, and no mail reaches it. */
function useEmailRows() {
  // Returns finished rows and not data, so the caller can set them straight into its group beside
  // the password row.
  const {t} = useLingui()
  const {currentAccount} = useSession()
  // The row to confirm shows only for an address that exists and is not verified. The `!!` before
  // `email` matters for an empty one: a bare empty string would otherwise be left as a child
  // outside a `Text`.
  const {isEmailVerified, email2FAEnabled} = useAccountEmailState()
  const {open} = useEmailDialogControl()
  // One dialog serves all three rows, and the id says on which of its screens it opens.
  const {Update, Verify, Manage2FA} = EmailDialogScreenID
  // Without an address the first row stays, with no subtitle, and its press still opens `Update`.
  const email = currentAccount?.email
  return (
    <>
      <SettingsRow
        testID="emailRow"
        icon={Envelope}
        title={t`E-mail address`}
        subtitle={email && forceLTR(email)}
        onPress={() => open({id: Update})}
      />
      {!!email && !isEmailVerified && (
        <SettingsRow
          testID="confirmEmailRow"
          icon={CircleCheck}
          title={t`Confirm the address`}
          subtitle={t`Then you can always get back in`}
          onPress={() => open({id: Verify})}
        />
      )}
      <SettingsRow
        testID="signInCodeRow"
        icon={ShieldCheck}
        title={t`Code at sign-in`}
        value={email2FAEnabled ? t`On` : t`Off`}
        onPress={() => open({id: Manage2FA})}
      />
    </>
  )
}

/*
 * Shows a sheet with the accounts that verified a profile, and lets the signed-in account take its
 * own verification back. The verifications come with the profile that is passed in, while each row
 * loads the profile of its issuer by itself. The bin in a row opens a prompt, and confirming there
 * first closes this sheet and then sends the removal. The link at the end of the sheet is exported
 * for use in other sheets.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {ProfileViewDetailed, VerificationView} from '@/atproto/lexicon/actor'
import {Button, ButtonIcon} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {InlineLinkText} from '@/components/Link/Link'
import {Admonition} from '@/components/notes/Admonition'
import * as ProfileCard from '@/components/people/ProfileCard'
import {H3, P, Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {urls} from '@/lib/links/hosts'
import {DATE_PARTS} from '@/lib/strings/dates'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {usePromptControl, VerificationRemovePrompt} from './VerificationRemovePrompt'

export {useDialogControl} from '@/components/Dialog'

interface Props {
  /**
   * Opens and closes the sheet. It is handed down to the rows, because a confirmed removal has to
   * close the whole sheet and not just its prompt.
   */
  control: Dialog.DialogControl
  profile: ProfileViewDetailed
}

/** Who vouches for an account. */
export function VerificationsDialog({control, profile}: Props) {
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Verifications control={control} profile={profile} />
    </Dialog.Outer>
  )
}

function Verifications({control, profile}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const name = isolated(createSanitizedDisplayName(profile))
  // A profile without verification data gives an empty list: the heading and the note still show,
  // with no rows between them.
  const all = profile.verification?.verifications ?? []
  // Two filters instead of a sort keep the given order within each group. With A outdated, B valid
  // and C valid, the rows come out as B, C, A.
  const valid = all.filter(({isValid}) => isValid)
  const outdated = all.filter(({isValid}) => !isValid)
  return (
    <Dialog.ScrollableInner label={t`Verification of ${name}`}>
      <View style={a.gap_lg}>
        <View style={a.gap_xs}>
          <H3 emoji>{t`${name} is verified`}</H3>
          <P
            style={atoms.text_contrast_high}
          >{t`These accounts say that it is who it says it is.`}</P>
        </View>
        {[...valid, ...outdated].map(verification => (
          <Verifier
            key={verification.uri}
            control={control}
            subject={profile}
            verification={verification}
          />
        ))}
        <Admonition type="info">
          {t`A badge shows that somebody the app trusts knows the account. It says nothing about what the account writes.`}
        </Admonition>
        <MoreAboutVerification />
      </View>
    </Dialog.ScrollableInner>
  )
}

export function MoreAboutVerification() {
  const {t} = useLingui()
  // One string is both the visible text and the label, so what is read aloud cannot drift from
  // what is seen.
  const label = t`More about verification`
  return (
    <InlineLinkText to={urls.website.blog.verification} label={label} style={a.text_md}>
      {label}
    </InlineLinkText>
  )
}

interface VerifierProps {
  control: Dialog.DialogControl
  /**
   * The account that was verified. The row itself shows the issuer; the subject is needed only for
   * the removal.
   */
  subject: ProfileViewDetailed
  verification: VerificationView
}

function Verifier({control, subject, verification}: VerifierProps) {
  // Until both the issuer and the moderation options are there, the row shows placeholders. The
  // button for removal does not wait for them, as it depends on the issuer's DID alone.
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // Each row has a control of its own, so its button opens the prompt for exactly this
  // verification.
  const removeControl = usePromptControl()
  const moderationOpts = useModerationOpts()
  // Undefined when nobody is signed in. That equals no issuer's DID, so no row offers a removal.
  const ownDid = useSession().currentAccount?.did
  const {data: issuer, isError} = useProfileQuery({did: verification.issuer})
  const {isValid, createdAt} = verification
  // Stands below the hooks, since React needs the same hooks in the same order on each render. An
  // issuer whose profile fails to load loses the whole row, button included.
  if (isError) return null
  // Formatted for the active locale. Only a valid verification shows this date; an outdated one
  // says instead that the name or the username has changed.
  const since = i18n.date(new Date(createdAt), DATE_PARTS)
  return (
    <View style={[reading.row, a.align_center, a.gap_sm]}>
      {issuer && moderationOpts ? (
        <ProfileCard.Link profile={issuer} style={[a.flex_1, !isValid && {opacity: 0.55}]}>
          <ProfileCard.Outer>
            <ProfileCard.Header>
              <ProfileCard.Avatar
                profile={issuer}
                moderationOpts={moderationOpts}
                disabledPreview
              />
              <View style={[a.flex_1, {minWidth: 0}]}>
                <ProfileCard.Name profile={issuer} moderationOpts={moderationOpts} />
                <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
                  {isValid ? t`Since ${since}` : t`The name or the username has changed since`}
                </Text>
              </View>
            </ProfileCard.Header>
          </ProfileCard.Outer>
        </ProfileCard.Link>
      ) : (
        <View style={a.flex_1}>
          <ProfileCard.Header>
            <ProfileCard.AvatarPlaceholder />
            <ProfileCard.NameAndHandlePlaceholder />
          </ProfileCard.Header>
        </View>
      )}
      {verification.issuer === ownDid && (
        <>
          <Button
            testID="removeVerification"
            label={t`Remove your verification`}
            size="small"
            color="negative_subtle"
            shape="round"
            onPress={removeControl.open}
          >
            <ButtonIcon icon={Trash} />
          </Button>
          <VerificationRemovePrompt
            control={removeControl}
            profile={subject}
            verifications={[verification]}
            onConfirm={() => control.close()}
          />
        </>
      )}
    </View>
  )
}

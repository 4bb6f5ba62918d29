/*
 * The form in the edit sheet, for name, description and pictures. Words live in a kept form and
 * pictures in local state, and both are joined into one form that is compared with the profile as
 * it was at the start. Saving first reads the stored record, then writes, then refreshes what
 * shows the old name and picture, and closes the sheet last. A failure at reading or writing stops
 * there and leaves the sheet open.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {View} from 'react-native'
import type {Profile, ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {EditBody, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {FormError} from '@/components/forms/FormError'
import {LimitedField} from '@/components/forms/LimitedField'
import {Admonition} from '@/components/notes/Admonition'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {isTooLong} from '@/lib/strings/limits'
import {resetProfilePostsQueries} from '@/state/feeds/queries/keys'
import {useOpenForm} from '@/state/kept-forms'
import {useProfileUpdateMutation} from '@/state/people/queries/profile/edit'
import {useMirrorProfile} from '@/state/people/useMirrorProfile'
import {useSimpleVerificationState} from '@/state/people/verification'
import {useReadOwnRecord} from '@/state/queries/own-record'
import {useTellFailure} from '@/state/shell/tell-failure'
import {EditablePictures} from './EditablePictures'
import {isChanged, type ProfileForm, textsOf} from './form'

/**
 * Two bounds, since one grapheme can take many bytes. A family emoji of four people is one
 * grapheme of 25 bytes, so 26 of them stay far below 64 and still pass 640 bytes.
 */
const NAME = {graphemes: 64, bytes: 640}
const DESCRIPTION = {graphemes: 256, bytes: 2560}

interface Props {
  profile: ProfileViewDetailed
  onUpdate?: () => void
}

/**
 * A key that is missing or undefined means that this picture was not touched.
 */
type Pictures = Pick<ProfileForm, 'avatar' | 'banner'>

export function EditProfileForm({profile: held, onUpdate}: Props) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  // The profile may be read anew meanwhile. What counts as a change is measured by what one began with.
  const [profile] = useState(held)
  // The starting words come from the held profile, and an empty string stands for a missing one,
  // so the fields have a value from the first render.
  const {form: words, change: write} = useOpenForm('profile', {
    displayName: profile.displayName ?? '',
    description: profile.description ?? '',
  })
  const [pictures, setPictures] = useState<Pictures>({})
  // Built anew on each render from the two sources, so no third copy can fall behind.
  const form: ProfileForm = {...words, ...pictures}
  const [error, setError] = useState('')
  const {fail} = useTellFailure(setError)
  const readOwn = useReadOwnRecord()
  const {mutateAsync: save} = useProfileUpdateMutation()
  const mirror = useMirrorProfile()
  const queryClient = useQueryClient()
  const {isBusy, once} = useOnce()
  const {role} = useSimpleVerificationState({profile})
  const {displayName, description, avatar, banner} = form
  // Compared with the profile from the start, so one that is read anew meanwhile neither makes the
  // form dirty nor hides a change.
  const isDirty = isChanged(form, profile)
  // Files of the phone are not kept.
  useEditUnsaved(isDirty, avatar === undefined && banner === undefined, isBusy)

  const submit = async () => {
    setError('')
    try {
      // Read at the moment of saving and not when the form opens, so textsOf works with the record
      // as it is now. It stands inside the try: when the reading fails, nothing is written.
      const stored = await readOwn<Profile>(`at://${profile.did}/app.zudi.actor.profile/self`)
      await save({
        profile,
        updates: textsOf(form, profile, stored),
        newUserAvatar: avatar,
        newUserBanner: banner,
      })
    } catch (failure) {
      // Leaves before the refresh and the closing, so what was typed stays in the open sheet for
      // another try.
      return fail(failure)
    }
    // The own posts below the header carry name and picture, too.
    resetProfilePostsQueries(queryClient, profile.did)
    // Not waited for, so the sheet closes without it.
    void mirror(profile.did)
    onUpdate?.()
    // The toast is handed to close as a callback and not shown beside it, which leaves its moment
    // to the dialog.
    close(() => Toast.show(t`Profile saved`))
  }
  // Measured without the spaces at the ends, so 64 letters and a trailing space still fit. Saving
  // needs this and a change.
  const fits = !isTooLong(displayName.trim(), NAME) && !isTooLong(description.trim(), DESCRIPTION)

  return (
    <EditBody
      title={t`Edit profile`}
      canSave={fits && isDirty}
      isSaving={isBusy}
      onSave={() => once(submit)}
    >
      <EditablePictures
        profile={profile}
        form={form}
        onChange={picked => setPictures(now => ({...now, ...picked}))}
      />
      <FormError error={error} />
      <View style={a.gap_sm}>
        <LimitedField
          testID="editProfileDisplayNameInput"
          label={t`Name`}
          value={displayName}
          limit={NAME}
          editable={!isBusy}
          onChangeText={text => write({displayName: text})}
        />
        {role === 'verified' && (
          <Admonition type="warning">
            {t`You are verified under this name. When you change it, your verification ends.`}
          </Admonition>
        )}
      </View>
      <LimitedField
        testID="editProfileDescriptionInput"
        label={t`About you`}
        value={description}
        limit={DESCRIPTION}
        editable={!isBusy}
        multiline
        onChangeText={text => write({description: text})}
      />
    </EditBody>
  )
}

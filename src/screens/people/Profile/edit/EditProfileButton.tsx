/*
 * Draws a small button with the edit dialog beside it, joined by one control: the press opens it,
 * and the dialog gets the same control.
 */
import {useLingui} from '@lingui/react/macro'
import {Suspense} from 'react'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {Button, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {late} from '@/components/late'

const EditProfileDialog = late(() => import('./EditProfileDialog'), 'EditProfileDialog')

/** For one's own profile. */
export function EditProfileButton({profile}: {profile: ProfileViewDetailed}) {
  const {t} = useLingui()
  // The button can be pressed before the dialog's code has arrived, so the control is told that
  // its dialog comes later.
  const control = useDialogControl({loadsLater: true})
  // Suspense surrounds the dialog alone. While that loads, the button stays and nothing is drawn
  // in the dialog's place.
  return (
    <>
      <Button
        testID="profileHeaderEditProfileButton"
        label={t`Edit profile`}
        size="small"
        color="secondary"
        onPress={control.open}
      >
        <ButtonText>
          {t({message: 'Edit profile', context: 'Short, on a button beside others'})}
        </ButtonText>
      </Button>
      <Suspense>
        <EditProfileDialog profile={profile} control={control} />
      </Suspense>
    </>
  )
}

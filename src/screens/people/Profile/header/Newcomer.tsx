/*
 * Puts a golden shoot beside a new account and, on a press, opens a sheet with the day it began
 * and the starter pack it came with, if there is one. The badge checks that there is a creation
 * date and passes it on, so the sheet's content needs no check of its own. For an account that is
 * not new, neither badge nor sheet is rendered.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {Button} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {createSinglePathSVG} from '@/components/icons/template'
import * as StarterPackCard from '@/components/starter-packs/StarterPack'
import {H3, P, Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isNewcomer} from '@/lib/people/newcomer'
import {LONG_DATE} from '@/lib/strings/dates'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {useSession} from '@/state/session'

const GOLD = '#FFC404'

/** A shoot: an account that has just begun. */
export const Newcomer = createSinglePathSVG({
  path: 'M11.1 20.2v-5.4C6.2 14.6 3 11.300 3 6.100c0-.5.4-.9.9-.9 4 0 6.900 2 7.900 5.400C13 7.700 15.900 6 20.100 6c.5 0 .9.4.9.9 0 5.200-3.200 8.700-8.100 9v4.300c0 .5-.4.9-.9.9s-.9-.4-.9-.9Z',
})

interface Props {
  profile: ProfileViewDetailed
  /**
   * Stops the press alone; the badge still shows.
   */
  disabled?: boolean
}

/** The badge of an account's first week, which tells more when pressed. */
export function NewcomerDialog({profile, disabled = false}: Props) {
  const {t} = useLingui()
  // Shared by the button, which opens through it, and the sheet, which is bound to it.
  const control = Dialog.useDialogControl()
  // The badge does not vanish under the eyes of whoever has the profile open.
  const [now] = useState(Date.now)
  const {createdAt} = profile
  // The date is tested first, as a profile can come without one. Past this line it is known to be
  // a string, which Content asks for.
  if (!createdAt || !isNewcomer(createdAt, now)) return null
  return (
    <>
      <Button
        testID="newcomerBadge"
        label={t`New here`}
        disabled={disabled}
        hitSlop={10}
        onPress={control.open}
      >
        {({hovered, pressed}) => (
          <Newcomer size="lg" fill={GOLD} style={{opacity: hovered || pressed ? 0.5 : 1}} />
        )}
      </Button>
      <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
        <Dialog.Handle />
        <Content profile={profile} createdAt={createdAt} />
      </Dialog.Outer>
    </>
  )
}

/**
 * Here the date is required, though on the profile it is optional, because a day is made from it
 * without a fallback.
 */
function Content({profile, createdAt}: Props & {createdAt: string}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const isOwn = useSession().currentAccount?.did === profile.did
  // Goes into the middle of translated sentences, so it is sanitized and isolated first, once for
  // both places.
  const name = isolated(createSanitizedDisplayName(profile, true))
  // Written by i18n in the language that is active, to match the sentence around it.
  const day = i18n.date(new Date(createdAt), LONG_DATE)
  return (
    <Dialog.ScrollableInner label={t`New here`}>
      <View style={[a.align_center, a.gap_sm, a.pb_lg]}>
        <Newcomer width={56} fill={GOLD} />
        <H3 emoji style={a.text_center}>
          {isOwn ? t`Say hello!` : t`Say hello to ${name}!`}
        </H3>
        <P emoji style={[a.text_center, atoms.text_contrast_high]}>
          {isOwn ? t`You have been here since ${day}.` : t`${name} has been here since ${day}.`}
        </P>
      </View>
      {profile.joinedViaStarterPack && (
        <View style={[a.gap_sm, a.pb_md]}>
          <Text style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_medium]}>
            {t`Came with this starter pack`}
          </Text>
          <StarterPackCard.Default starterPack={profile.joinedViaStarterPack} />
        </View>
      )}
    </Dialog.ScrollableInner>
  )
}

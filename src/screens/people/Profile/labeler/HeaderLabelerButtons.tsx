/*
 * Gives a labeler's profile its buttons: editing for the owner, subscribing for others, and the
 * menu for both. The subscribe button shows the wanted state as soon as a change is sent and
 * returns to the one in the preferences if it fails. Reaching the limit opens a prompt, while
 * other errors are only logged.
 */
import {useLingui} from '@lingui/react/macro'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {attempt} from '@/base/attempt'
import {Button} from '@/components/Button/Button'
import * as Prompt from '@/components/Prompt'
import {Text} from '@/components/Text/Text'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {isAppLabeler, isLabelerSubscribed} from '@/lib/moderation/labels'
import {logger} from '@/logger'
import {useAnalytics} from '@/state/analytics/analytics'
import {useLabelerSubscriptionMutation} from '@/state/moderation/queries/labelers/subscription'
import {useHaptics} from '@/state/preferences/useHaptics'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useRequireAuth, useSession} from '@/state/session'
import {EditProfileButton} from '../edit/EditProfileButton'
import {ProfileMenu} from '../header/ProfileMenu'
import {CantSubscribePrompt} from './CantSubscribePrompt'

interface Props {
  profile: ProfileViewDetailed
  /** Where there is little room. */
  minimal?: boolean
}

/** What can be done with an account that labels. */
export function HeaderLabelerButtons({profile, minimal = false}: Props) {
  // False for a visitor, whose did is undefined. Subscribing is also left out in the minimal form
  // and for the app's own labeler.
  const isOwn = useSession().currentAccount?.did === profile.did
  return (
    <>
      {isOwn ? (
        <EditProfileButton profile={profile} />
      ) : (
        !minimal && !isAppLabeler(profile.did) && <SubscribeButton did={profile.did} />
      )}
      <ProfileMenu profile={profile} />
    </>
  )
}

function SubscribeButton({did}: {did: string}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {metric} = useAnalytics()
  const haptic = useHaptics()
  const requireAuth = useRequireAuth()
  const fullControl = Prompt.usePromptControl()
  const {data: preferences} = usePreferencesQuery()
  const {mutateAsync: change, variables, reset} = useLabelerSubscriptionMutation()
  // Counts as not subscribed until the preferences have loaded.
  const isListed = !!preferences && isLabelerSubscribed(did, preferences.moderationPrefs)
  // The variables of the last change win over the preferences, so the label turns at once. If the
  // labeler is listed and the user unsubscribes, subscribe is false, and ?? keeps that false where
  // || would fall back to true.
  const isSubscribed = variables?.subscribe ?? isListed
  const label = isSubscribed ? t`Unsubscribe` : t`Subscribe`

  const press = async () => {
    haptic()
    // Fixed before the await, so the metric names the change that was asked for even if the
    // component has rendered anew since.
    const subscribe = !isSubscribed
    await attempt(
      async () => {
        // Rejects on failure, so only a change that went through is counted.
        await change({did, subscribe})
        metric(subscribe ? 'moderation:subscribedToLabeler' : 'moderation:unsubscribedFromLabeler')
      },
      error => {
        // Forgets the variables of the failed change; without this the button would go on showing
        // a state that was never reached.
        reset()
        const {message} = error as Error
        if (message === 'MAX_LABELERS') fullControl.open()
        else logger.error('Failed to subscribe to labeler', {message})
      },
    )
  }
  const {temp_purple, temp_purple_dark} = tokens.color
  // Colours at rest, under the pointer and of the text: muted once subscribed, purple to invite.
  const [rest, touched, ink] = isSubscribed
    ? [palette.contrast_25, palette.contrast_50, palette.contrast_700]
    : [temp_purple, temp_purple_dark, palette.white]
  return (
    <>
      <Button
        testID="toggleSubscribeBtn"
        label={label}
        onPress={() => requireAuth(press)}
        style={[a.rounded_sm, a.px_lg, {minHeight: 38, backgroundColor: rest}]}
        hoverStyle={{backgroundColor: touched}}
      >
        <Text style={[a.font_semi_bold, a.text_center, a.leading_tight, {color: ink}]}>
          {label}
        </Text>
      </Button>
      <CantSubscribePrompt control={fullControl} />
    </>
  )
}

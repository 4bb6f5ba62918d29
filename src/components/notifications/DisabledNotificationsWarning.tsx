/*
 * Shows a warning with a link to the settings when replies, quotes and mentions are all turned off
 * for the list. The active prop is handed to the settings query as its enabled flag.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {InlineLinkText} from '@/components/Link/Link'
import {Admonition} from '@/components/notes/Admonition'
import {atoms as a, useTheme} from '@/components/theme'
import {useNotificationSettingsQuery} from '@/state/notifications/queries/settings'

/** Tells why the list is so quiet: none of what people write to the user shows in it. */
export function DisabledNotificationsWarning({active}: {active: boolean}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data} = useNotificationSettingsQuery({enabled: active})
  // One of the three still on is enough to hide the warning. Missing data hides it too, so nothing
  // is claimed before the settings are known.
  if (!data || data.reply.list || data.quote.list || data.mention.list) return null
  return (
    <View style={[a.p_lg, a.border_b, atoms.border_contrast_low]}>
      <Admonition type="warning">
        <Trans>
          You have turned off replies, quotes and mentions for this list.{' '}
          <InlineLinkText
            to="/settings/notifications"
            label={t`Open the notification settings`}
            style={[a.text_sm, a.leading_snug]}
          >
            Change this
          </InlineLinkText>
        </Trans>
      </Admonition>
    </View>
  )
}

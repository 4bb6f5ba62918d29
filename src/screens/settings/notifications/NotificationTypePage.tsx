/*
 * Draws the settings page for one notification kind: a titled screen, an explanatory note, and
 * below it the controls or a retry message. The stored preferences are queried here and the one
 * under `name` is handed down, so the controls do no loading of their own.
 */
import {useLingui} from '@lingui/react/macro'
import type {ComponentProps} from 'react'
import {Error as LoadError} from '@/components/List/Error'
import {MirvakSettingsScreen, SettingsNoteText} from '@/components/settings/settings-kit'
import {useNotificationSettingsQuery} from '@/state/notifications/queries/settings'
import {PreferenceControls} from './PreferenceControls'

interface Props extends Omit<ComponentProps<typeof PreferenceControls>, 'preference'> {
  title: string
  about: string
  testID: string
}

/** The page of one kind of notification. */
export const NotificationTypePage = ({title, about, testID, ...controls}: Props) => (
  <MirvakSettingsScreen title={title} testID={testID}>
    <KindSettings about={about} {...controls} />
  </MirvakSettingsScreen>
)

/**
 * Data already held wins over a failed refetch: the error shows only when there is nothing to
 * display. Before the first answer the preference is undefined, and PreferenceControls draws
 * placeholder rows for that.
 */
export function KindSettings({about, ...controls}: Omit<Props, 'title' | 'testID'>) {
  const {t} = useLingui()
  const {data, isError, refetch} = useNotificationSettingsQuery()
  return (
    <>
      <SettingsNoteText>{about}</SettingsNoteText>
      {isError && !data ? (
        <LoadError
          message={t`Your notification settings could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <PreferenceControls {...controls} preference={data?.[controls.name]} />
      )}
    </>
  )
}

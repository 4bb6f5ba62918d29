import {useQuery, useQueryClient} from '@tanstack/react-query'
import type {
  FilterableNotificationPreference,
  NotificationPreference,
  NotificationPreferences,
} from '@/atproto/lexicon/notification'
import {createOwnSerial} from '@/lib/async/own-serial'
import {
  DEFAULT_MIRVAK_NOTIFICATION_PREFERENCES,
  getMirvakNotificationPreferences,
  type MirvakNotificationPreferences,
  putMirvakNotificationPreferences,
} from '@/lib/notifications/api/notifications'
import {getPushPermission, type PushPermission} from '@/platform/push'
import {STALE} from '@/state/queries'
import {usePagedQuery} from '@/state/queries/paged'
import {useAgent} from '@/state/session'

/** The kinds that can be set one by one; the network's chat has a setting of its own. */
export type PreferenceName = Exclude<keyof NotificationPreferences, '$type' | 'chat'>

/** `include` is there for the kinds that may come from anybody. */
export type Preference = NotificationPreference & Partial<FilterableNotificationPreference>

const keyOf = (did?: string) => ['notification-settings', did]
const ownKeyOf = (did?: string) => ['mirvak-notification-settings', did]

/** Answers of one account arrive in the order of its presses. */
const inTurn = createOwnSerial()

/** Which kinds of notifications the account wants, as the network keeps it. */
export function useNotificationSettingsQuery({enabled = true} = {}) {
  const agent = useAgent()
  return useQuery({
    queryKey: keyOf(agent.did),
    queryFn: async () =>
      (await agent.call('app.zudi.notification.getPreferences', {})).data.preferences,
    enabled: enabled && !!agent.did,
    staleTime: STALE.MINUTES.ONE,
  })
}

/** Gives some kinds the same new value, in one request. */
export function useSetNotificationPreference() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return (names: PreferenceName[], value: Preference) =>
    inTurn(`network ${agent.did}`, async () => {
      const wanted = Object.fromEntries(names.map(name => [name, value]))
      const {data} = await agent.call('app.zudi.notification.putPreferencesV2', wanted)
      queryClient.setQueryData(keyOf(agent.did), data.preferences)
    })
}

/** The same for the pushes of the own backend. It fails where nothing could be read: no guess is stored. */
export function useMirvakNotificationSettingsQuery() {
  const {did} = useAgent()
  return useQuery({
    queryKey: ownKeyOf(did),
    queryFn: async () =>
      (await getMirvakNotificationPreferences()) ?? DEFAULT_MIRVAK_NOTIFICATION_PREFERENCES,
    enabled: !!did,
    staleTime: STALE.MINUTES.ONE,
  })
}

export function useMirvakNotificationPreferences() {
  const {did} = useAgent()
  const queryClient = useQueryClient()
  return {
    updatePreferences: (wanted: MirvakNotificationPreferences) =>
      inTurn(`own ${did}`, async () => {
        await putMirvakNotificationPreferences(wanted)
        queryClient.setQueryData(ownKeyOf(did), wanted)
      }),
    /** For what must have an answer; the settings' page waits for the true one, by its query. */
    getPreferences: () =>
      getMirvakNotificationPreferences().then(
        stored => stored ?? DEFAULT_MIRVAK_NOTIFICATION_PREFERENCES,
        () => DEFAULT_MIRVAK_NOTIFICATION_PREFERENCES,
      ),
  }
}

const PERMISSION = ['notification-permissions']

/** Whether the phone lets the app notify. Somebody who comes back may have changed it in its settings. */
export const useNotificationPermissionQuery = () =>
  useQuery({
    queryKey: PERMISSION,
    queryFn: getPushPermission,
    // It asks the phone, which answers without a network, too.
    networkMode: 'always',
    refetchOnWindowFocus: 'always',
  })

export function useKeepNotificationPermission() {
  const queryClient = useQueryClient()
  return (answer: PushPermission) => queryClient.setQueryData(PERMISSION, answer)
}

/** The accounts of whose posts the user wants to hear. */
export const useActivitySubscriptionsQuery = () =>
  usePagedQuery(['activity-subscriptions'], (agent, cursor) =>
    agent.call('app.zudi.notification.listActivitySubscriptions', {limit: 50, cursor}),
  )

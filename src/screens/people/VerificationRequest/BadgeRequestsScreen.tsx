/*
 * Lists the badge requests of one status at a time and lets an administrator decide on them. The
 * chosen chip feeds the query, and the query fills the list. Pressing the button of a card stores
 * its request and opens the one decision form that all cards share. When saving fails there, the
 * form calls `query.refetch`, so the list catches up with what has changed meanwhile.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import {ShieldCheck_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/ShieldCheck'
import * as Layout from '@/components/Layout'
import {Error as PageError} from '@/components/List/Error'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import type {VerificationRequest, VerificationRequestStatus} from '@/lib/people/api/badges'
import {useAdminVerificationRequestsQuery} from '@/state/people/queries/badges'
import {useSession} from '@/state/session'
import {DecisionForm} from './DecisionForm'
import {STATUS_NAMES} from './look'
import {RequestCard} from './RequestCard'

/**
 * `key` is what the query takes, `name` is where the words stand in STATUS_NAMES. They differ for
 * 'pending', whose name is 'pending_review'.
 */
const STATUSES: readonly {key: VerificationRequestStatus; name: string}[] = [
  {key: 'pending', name: 'pending_review'},
  {key: 'under_review', name: 'under_review'},
  {key: 'approved', name: 'approved'},
  {key: 'rejected', name: 'rejected'},
]

/** Who asks for a badge. For administrators: everybody else is refused. */
export function BadgeRequestsScreen() {
  const {t, i18n} = useLingui()
  const {currentAccount} = useSession()
  // The status is also the `key` of the list, so another chip mounts a new list instead of reusing
  // the old one with its scroll position.
  const [status, setStatus] = useState<VerificationRequestStatus>('pending')
  const query = useAdminVerificationRequestsQuery(status)
  // The error is cast, not checked, so `status` may be missing. A 403 puts the lock page into
  // `failed`; other errors leave it false.
  const isRefused = (query.error as {status?: number} | null)?.status === 403
  const form = useDialogControl()
  const [request, setRequest] = useState<VerificationRequest>()
  // Sets the request in the same press that opens the dialog, because DecisionForm draws nothing
  // inside its sheet without one.
  const decide = (one: VerificationRequest) => {
    setRequest(one)
    form.open()
  }
  return (
    <Layout.Screen testID="badgeRequests">
      <Layout.ViewHeader title={t`Requests for the badge`} />
      <FilterChips<VerificationRequestStatus>
        label={t`Which requests`}
        items={STATUSES.map(({key, name}) => ({key, label: i18n._(STATUS_NAMES[name])}))}
        chosen={status}
        onChoose={setStatus}
      />
      <PagedList
        key={status}
        items={query.requests}
        keyOf={({id}) => id}
        renderItem={({item}) => (
          <RequestCard
            request={item}
            isOwn={item.did === currentAccount?.did}
            onDecide={() => decide(item)}
          />
        )}
        query={query}
        loading={
          <View style={a.px_lg}>
            <Loading rows={5} leading="face" subtitle />
          </View>
        }
        failed={isRefused && <PageError icon={Lock} title={t`Only for administrators`} />}
        empty={<Empty icon={Shield} sentence={t`There is no such request.`} page />}
      />
      <DecisionForm control={form} request={request} onFail={query.refetch} />
    </Layout.Screen>
  )
}

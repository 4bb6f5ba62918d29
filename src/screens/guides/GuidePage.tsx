import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {SHEET, useSheetHead} from '@/components/MirvakSheet'
import {atoms as a} from '@/components/theme'
import {useMyRole} from '@/state/guides/queries/applications'
import {GuideForm} from './GuideForm'
import {GuideStanding} from './GuideStanding'

/** The way to show people around: the application, or how it stands. */
export function GuidePage({back}: {back: () => void}) {
  const {role, isLoading, isError, isFetching, data, refetch} = useMyRole('guide')
  const [isEditing, setEditing] = useState(false)
  const {application = null, status = 'none', missing = []} = role ?? {}
  if (isLoading || (isError && isFetching && !data)) return <Waiting />
  // An approved guide would apply again.
  if (isError && !data) return <Failed onRetry={() => void refetch()} />
  const stands = application && (status === 'pending' || status === 'approved')
  if (!stands || isEditing) {
    return (
      <GuideForm
        application={application}
        reviewNote={status === 'rejected' ? (application?.reviewNote ?? null) : null}
        isChange={!!stands}
        onSent={() => setEditing(false)}
        back={stands ? () => setEditing(false) : back}
      />
    )
  }
  return (
    <GuideStanding
      application={application}
      status={status}
      missing={missing}
      onEdit={() => setEditing(true)}
    />
  )
}

export function Waiting() {
  const {t} = useLingui()
  useSheetHead(t`Show people around`)
  return (
    <View style={[a.align_center, {paddingTop: SHEET.HEAD_H + 48}]}>
      <Loader size="xl" />
    </View>
  )
}

function Failed({onRetry}: {onRetry: () => void}) {
  const {t} = useLingui()
  useSheetHead(t`Show people around`)
  return (
    <View style={{paddingTop: SHEET.HEAD_H}}>
      <LoadError variant="page" sentence={t`This page could not be loaded.`} onRetry={onRetry} />
    </View>
  )
}

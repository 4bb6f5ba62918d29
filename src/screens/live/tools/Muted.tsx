import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {callOf} from '@/components/live/Speaker'
import {SheetGroup, SheetRow, SheetSectionTitle} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {isolated} from '@/lib/strings/text'
import {useModerationInfoQuery, useUnmuteViewerMutation} from '@/state/live/queries/chat'
import {useProfileQuery} from '@/state/people/queries/profile/query'

/** Who may not write: their lines, by which one meets everybody else, are gone. */
export function Muted({streamId}: {streamId: string}) {
  const {t} = useLingui()
  const {data} = useModerationInfoQuery(streamId)
  // When a row goes, the next one comes under the finger.
  const press = useOnce({rests: 500})
  if (!data?.muted.length) return null
  return (
    <>
      <SheetSectionTitle title={t`Muted accounts`} />
      <SheetGroup>
        {data.muted.map(did => (
          <Person key={did} did={did} streamId={streamId} press={press} />
        ))}
      </SheetGroup>
    </>
  )
}

interface PersonProps {
  did: string
  streamId: string
  /** One for all rows. */
  press: ReturnType<typeof useOnce>
}

function Person({did, streamId, press: {isBusy, once}}: PersonProps) {
  const {t} = useLingui()
  const {data} = useProfileQuery({did})
  const {mutateAsync: unmute} = useUnmuteViewerMutation()
  const called = callOf(data)
  const name = isolated(called)
  return (
    <SheetRow
      testID={`muted-${did}`}
      avatar={{uri: data?.avatar, name: called}}
      label={called}
      note={t`Let them write again`}
      chevron={false}
      disabled={isBusy}
      onPress={() =>
        once(async () => {
          try {
            await unmute({streamId, did})
            Toast.show(t`${name} can write again`)
          } catch (error) {
            Toast.showError(error)
          }
        })
      }
    />
  )
}

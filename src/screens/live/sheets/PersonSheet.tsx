import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {MirvakSheet} from '@/components/MirvakSheet'
import {PersonPage, type PersonPageProps} from './PersonPage'

interface Props extends Omit<PersonPageProps, 'did'> {
  open: boolean
  did: string | undefined
}

/** Somebody whom one met in the room. */
export function PersonSheet({open, did, ...page}: Props) {
  const {t} = useLingui()
  // The sheet takes its page along while it leaves.
  const [last, setLast] = useState(did)
  if (did && did !== last) setLast(did)
  return (
    <MirvakSheet
      open={open && !!did}
      onClose={page.onClose}
      label={t`Who this is`}
      testID="livePersonSheet"
    >
      {last && <PersonPage key={last} did={last} {...page} />}
    </MirvakSheet>
  )
}

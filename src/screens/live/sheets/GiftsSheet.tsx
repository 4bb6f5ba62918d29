import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, useState} from 'react'
import {MirvakSheet} from '@/components/MirvakSheet'
import {GiftsPage} from './GiftsPage'

interface Props extends Omit<ComponentProps<typeof GiftsPage>, 'streamId'> {
  open: boolean
  streamId: string | undefined
}

/** What a viewer can give to the host. */
export function GiftsSheet({open, streamId, ...page}: Props) {
  const {t} = useLingui()
  // Opened anew while the last page still leaves, it begins anew.
  const [{wasOpen, visit}, setVisit] = useState({wasOpen: open, visit: 0})
  if (open !== wasOpen) setVisit({wasOpen: open, visit: visit + (open ? 1 : 0)})
  return (
    <MirvakSheet open={open} onClose={page.onClose} label={t`Gifts`} testID="liveGiftsSheet">
      {streamId && <GiftsPage key={visit} streamId={streamId} {...page} />}
    </MirvakSheet>
  )
}

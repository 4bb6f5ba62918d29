import {useLingui} from '@lingui/react/macro'
import {UserCircle_Stroke2_Corner0_Rounded as Person} from '@/components/icons/UserCircle'
import {Error as LoadError} from '@/components/List/Error'
import type {GoneReason} from '@/lib/people/gone'

/** In the place of somebody who is not here, or not any more. */
export function NoAccount({reason: {title, message}}: {reason: GoneReason}) {
  const {t} = useLingui()
  return <LoadError icon={Person} title={t(title)} message={message && t(message)} />
}

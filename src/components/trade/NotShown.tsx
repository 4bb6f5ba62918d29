import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import type {IconComponent} from '@/components/icons/template'
import {Error as LoadError} from '@/components/List/Error'
import {isClosedOff, isMissing} from '@/lib/api/mirvak/missing'

interface Props {
  error: unknown
  /** For what was taken away, or never was: asking again brings nothing. */
  gone: {icon: IconComponent; title: string; message?: string; children?: ReactNode}
  /** For what there is, and could not be loaded. */
  sentence: string
  onRetry: () => unknown
}

/** In the place of one thing of a shop: a link or a message can name what is there no more. */
export function NotShown({error, gone, sentence, onRetry}: Props) {
  const {t} = useLingui()
  if (isMissing(error)) return <LoadError {...gone} />
  if (isClosedOff(error)) return <LoadError icon={Lock} title={t`You have no access to this`} />
  return <LoadError title={sentence} onRetry={() => void onRetry()} />
}

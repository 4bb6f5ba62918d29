import type {ReactNode} from 'react'
import type {IconComponent} from '@/components/icons/template'
import {Error as LoadError} from '@/components/List/Error'
import {MirvakApiError} from '@/lib/api/mirvak/client'

interface Props {
  error: unknown
  /** For what was taken away, or never was: asking again brings nothing. */
  gone: {icon: IconComponent; title: string; message?: string; children?: ReactNode}
  /** For what there is, and could not be loaded. */
  sentence: string
  onRetry: () => unknown
}

/** In the place of one thing of a shop: a link or a message can name what is there no more. */
export const NotShown = ({error, gone, sentence, onRetry}: Props) =>
  error instanceof MirvakApiError && error.status === 404 ? (
    <LoadError {...gone} />
  ) : (
    <LoadError title={sentence} onRetry={() => void onRetry()} />
  )

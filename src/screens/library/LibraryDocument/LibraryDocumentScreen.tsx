import type {ScreenProps} from '@/state/shell/navigation/params'
import {Reader} from './Reader'

/** A text of the library, or one that was bought. */
export const LibraryDocumentScreen = ({route: {params}}: ScreenProps<'LibraryDocument'>) => (
  <Reader key={params.slug} slug={params.slug} />
)

import type {ReactNode} from 'react'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {useMainScrollHandlers} from '@/state/shell/main-scroll/handlers'

/** The lists below it move the shell's header as they scroll. */
export const MainScrollProvider = ({children}: {children: ReactNode}) => (
  <ScrollProvider {...useMainScrollHandlers()}>{children}</ScrollProvider>
)

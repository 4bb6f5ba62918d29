import {createContext, useContext} from 'react'
import {useHaptics} from '@/state/preferences/useHaptics'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {closePlusSheet} from '@/state/shell/plus-sheet/plus-store'
import type {RouteName, RouteParams} from '@/state/shell/routes/table'

type Open = (screen: RouteName, params?: object) => boolean

/** Opens screens for the project's pages where they stand outside the sheet. True when it has done so. */
export const ProjectGoContext = createContext<Open | null>(null)
ProjectGoContext.displayName = 'ProjectGoContext'

/** Gives what leads from the sheet to a screen of the app. */
export function useGo() {
  const haptic = useHaptics()
  const open = useContext(ProjectGoContext)
  return <Name extends RouteName>(screen: Name, params?: RouteParams[Name]) => {
    haptic('Light')
    if (open?.(screen, params as object | undefined)) return
    closePlusSheet()
    openInFront(screen, params as RouteParams[Name])
  }
}

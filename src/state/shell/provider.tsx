import type {ReactNode} from 'react'
import {DrawerModeProvider} from './drawer/mode'
import {Provider as DrawerOpenProvider} from './drawer/open'
import {SettingsRailProvider} from './page-flags/flags'

/** What every screen shares with the shell around it. */
export const Provider = ({children}: {children?: ReactNode}) => (
  <DrawerOpenProvider>
    <DrawerModeProvider>
      <SettingsRailProvider>{children}</SettingsRailProvider>
    </DrawerModeProvider>
  </DrawerOpenProvider>
)

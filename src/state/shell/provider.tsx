import type {ReactNode} from 'react'
import {DrawerModeProvider} from './drawer/mode'
import {Provider as DrawerOpenProvider} from './drawer/open'
import {
  MessagesPageActiveProvider,
  SettingsRailProvider,
  StudioPageActiveProvider,
} from './page-flags/flags'

/** What every screen shares with the shell around it. */
export const Provider = ({children}: {children?: ReactNode}) => (
  <DrawerOpenProvider>
    <DrawerModeProvider>
      <MessagesPageActiveProvider>
        <StudioPageActiveProvider>
          <SettingsRailProvider>{children}</SettingsRailProvider>
        </StudioPageActiveProvider>
      </MessagesPageActiveProvider>
    </DrawerModeProvider>
  </DrawerOpenProvider>
)

import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect} from 'react'
import {SidePanel} from '@/components/layer/SidePanel'
import {useDrawerMode} from '@/state/shell/drawer/mode'
import {useIsDrawerOpen, useSetDrawerOpen} from '@/state/shell/drawer/open'
import {DRAWER_CONTENT} from './drawer-content'

/** The app's drawer, in front of what it lies over. Only the shell's drawer state opens and closes it. */
export function DrawerLayout({children}: {children?: ReactNode}) {
  const {t} = useLingui()
  const Content = DRAWER_CONTENT[useDrawerMode()]
  const open = useIsDrawerOpen()
  const setOpen = useSetDrawerOpen()
  useEffect(() => {
    if (open && !Content) setOpen(false)
  }, [open, Content, setOpen])
  return (
    <>
      {children}
      <SidePanel
        isOpen={open && !!Content}
        onClose={() => setOpen(false)}
        closeLabel={t`Close the menu`}
        testID="drawer"
      >
        {Content && <Content />}
      </SidePanel>
    </>
  )
}

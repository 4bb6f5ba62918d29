import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect} from 'react'
import {SidePanel} from '@/components/layer/SidePanel'
import {useSetDrawerMode} from '@/state/shell/drawer/mode'
import {useIsDrawerOpen, useSetDrawerOpen} from '@/state/shell/drawer/open'
import {DrawerContent} from './DrawerContent'

const GONE_AFTER = 400

/** The app's drawer, in front of what it lies over. Only the shell's drawer state opens and closes it. */
export function DrawerLayout({children}: {children?: ReactNode}) {
  const {t} = useLingui()
  const open = useIsDrawerOpen()
  const setOpen = useSetDrawerOpen()
  const setMode = useSetDrawerMode()
  useEffect(() => {
    if (open) return
    // What it shows stays while it slides away.
    const timer = setTimeout(() => setMode('studio-menu'), GONE_AFTER)
    return () => clearTimeout(timer)
  }, [open, setMode])
  return (
    <>
      {children}
      <SidePanel
        isOpen={open}
        onClose={() => setOpen(false)}
        closeLabel={t`Close the menu`}
        testID="drawer"
      >
        <DrawerContent />
      </SidePanel>
    </>
  )
}

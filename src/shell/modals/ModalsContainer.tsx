import {type ComponentType, type ReactNode, useEffect, useState} from 'react'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {useAutoOpen} from '@/components/Dialog/useAutoOpen'
import {Layer} from '@/components/layer/Layer'
import {usePalette} from '@/components/legacy-theme/theme'
import {atoms as a} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {closeModal, type ModalRecord, useModals} from '@/state/shell/modals'
import {createCustomBackdrop} from './backdrop'
import * as ContentLanguages from './ContentLanguages'
import * as UserAddRemoveLists from './UserAddRemoveLists'

interface ModalModule {
  /** Where its sheet rests. "fullscreen" stands for no sheet at all. */
  snapPoints: readonly string[]
  Component: ComponentType<never>
}

const MODALS: Record<string, ModalModule | undefined> = {
  'user-add-remove-lists': UserAddRemoveLists,
  'content-languages-settings': ContentLanguages,
}

/** Draws the modal that was opened last. The ones below come back as it goes. */
export function ModalsContainer() {
  const top = useModals().activeModals.at(-1)
  // A sheet is drawn until it has left the screen, also when its modal was closed by other means.
  const [drawn, setDrawn] = useState<{modal: ModalRecord; key: number}>()
  if (top && top !== drawn?.modal) setDrawn({modal: top, key: (drawn?.key ?? 0) + 1})
  if (!drawn) return null

  const {name, ...fields} = drawn.modal
  const found = MODALS[name]
  if (!found) return null
  const Component = found.Component as ComponentType<object>
  if (found.snapPoints[0] === 'fullscreen') {
    return (
      top && (
        <FullScreen key={drawn.key}>
          <Component {...fields} />
        </FullScreen>
      )
    )
  }
  const onGone = () => {
    closeModal(drawn.modal)
    setDrawn(now => (now === drawn ? undefined : now))
  }
  return (
    <Sheet key={drawn.key} isOpen={!!top} onGone={onGone}>
      <Component />
    </Sheet>
  )
}

function FullScreen({children}: {children: ReactNode}) {
  const {view} = usePalette('default')
  const {top, right, bottom, left} = useSafeAreaInsets()
  const free = {paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left}
  return (
    <Layer leave={() => void closeModal()}>
      <View accessibilityViewIsModal style={[a.flex_1, view, free]}>
        {children}
      </View>
    </Layer>
  )
}

interface SheetProps {
  isOpen: boolean
  onGone: () => void
  children: ReactNode
}

function Sheet({isOpen, onGone, children}: SheetProps) {
  const {colors, view} = usePalette('default')
  const control = Dialog.useDialogControl()
  const [Backdrop] = useState(() => createCustomBackdrop(() => control.close()))
  useAutoOpen(control)
  useEffect(() => {
    if (!isOpen) control.close()
  }, [control, isOpen])
  return (
    <Dialog.Outer
      control={control}
      onClose={onGone}
      nativeOptions={{backgroundColor: view.backgroundColor, corner: 10, Backdrop}}
    >
      <View style={[a.align_center, a.justify_center, {height: 24}]}>
        <View style={{width: 30, height: 4, borderRadius: 4, backgroundColor: colors.text}} />
      </View>
      {children}
    </Dialog.Outer>
  )
}

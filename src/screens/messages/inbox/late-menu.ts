import {useState} from 'react'
import * as Menu from '@/components/Menu'
import {dismissKeyboard} from '@/platform/keyboard/views'

/** A row's menu is made when it is first asked for: a list has hundreds of rows. */
export function useLateMenu() {
  const control = Menu.useMenuControl({loadsLater: true})
  const [isNeeded, setNeeded] = useState(false)
  return {
    control,
    isNeeded,
    open() {
      dismissKeyboard()
      setNeeded(true)
      control.open()
    },
  }
}

export type LateMenu = ReturnType<typeof useLateMenu>

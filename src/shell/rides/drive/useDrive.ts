import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {moneyText} from '@/components/studio-kit/Money'
import {useHaptics} from '@/state/preferences/useHaptics'
import {createDriveDesk} from '@/state/rides/drive/desk'
import type {DriveHands} from '@/state/rides/drive/held'

/** The work of a driver, for as long as its page is shown. */
export function useDrive() {
  const {i18n} = useLingui()
  const haptic = useHaptics()
  const hands: DriveHands = {
    haptic,
    money: (amount, currency = '') => moneyText(amount, currency, i18n.locale).shown,
  }
  const latest = useRef(hands)
  useEffect(() => {
    latest.current = hands
  })
  const [desk] = useState(() =>
    createDriveDesk({
      haptic: style => latest.current.haptic(style),
      money: (amount, currency) => latest.current.money(amount, currency),
    }),
  )
  useEffect(() => {
    desk.refresh()
    return desk.close
  }, [desk])
  return desk
}

import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import type {StoreInput} from '@/lib/shop/api/store'
import type {ShopProfileDiff, ShopProfileForm} from '@/lib/shop/shop-profile/form'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useUpdateStoreProfileMutation} from '@/state/shop/queries/store'
import {typed} from './typed'

interface Wish extends ShopProfileDiff {
  form: ShopProfileForm
}

/** Sends what differs. With a number that can't be read nothing is sent, and its field says so. */
export function useSaveProfile({changes, problem, form}: Wish) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useUpdateStoreProfileMutation()
  const [refused, setRefused] = useState<string>()

  const send = async () => {
    try {
      await mutateAsync(changes as StoreInput)
      // What was typed while it was on its way stays, and is compared with the new record.
      typed.set(now =>
        now?.form === form
          ? undefined
          : now && {...now, base: {...now.base, ...(changes as StoreInput)}},
      )
      haptic('Medium')
      Toast.show(t`Saved`, {type: 'success'})
    } catch (error) {
      Toast.showError(error)
    }
  }
  const save = () => {
    setRefused(problem ? form.whatsapp : undefined)
    if (!problem) void once(send)
  }
  return {save, isBusy, isRefused: refused === form.whatsapp}
}

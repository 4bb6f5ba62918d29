import {createTyped} from '@/base/account-scope'
import {formOf, type ShopProfileForm} from '@/lib/shop/shop-profile/form'
import type {StoreProfile} from '@/lib/trade/api/types'

interface Typed {
  /** The form was filled from it, and is compared with it: others may change the shop meanwhile. */
  base: StoreProfile
  form: ShopProfileForm
}

/** What is typed and not saved yet. While there is nothing, the form shows the shop as it is. */
export const typed = createTyped<Typed | undefined>(() => undefined)

export function useForm(store: StoreProfile): Typed {
  return typed.useValue() ?? {base: store, form: formOf(store)}
}

export function write(store: StoreProfile, fields: Partial<ShopProfileForm>) {
  typed.set(now => {
    const {base, form} = now ?? {base: store, form: formOf(store)}
    return {base, form: {...form, ...fields}}
  })
}

export const discard = () => typed.set(undefined)

import {useLingui} from '@lingui/react/macro'

/** A value behind what it is, "Price: 20 DH": each language sets the colon in its own way. */
export function useNamed() {
  const {t} = useLingui()
  return (name: string, value: string | number) => t`${name}: ${value}`
}

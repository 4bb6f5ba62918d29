import {useLingui} from '@lingui/react/macro'
import {MAX_DIGITAL_ASSET_BYTES} from '@/lib/shop/limits'
import type {FileToSell} from '@/lib/trade/api/uploads'
import {pickDocument} from '@/platform/documents'
import * as Toast from '@/state/shell/toasts'

const MEGABYTE = 1_048_576
const ONE_DECIMAL = {minimumFractionDigits: 1, maximumFractionDigits: 1}

/** Has a seller choose a file that buyers will get; nothing where there is none, or it is too large. */
export function usePickFileToSell() {
  const {t, i18n} = useLingui()
  const complain = (text: string) => Toast.show(text, {type: 'error'})
  return async (): Promise<(FileToSell & {fileName: string}) | undefined> => {
    const picked = await pickDocument().catch(() => {
      complain(t`Your files could not be opened.`)
    })
    if (!picked) return
    const {uri, name: fileName, mimeType, size = 0} = picked
    if (size <= MAX_DIGITAL_ASSET_BYTES) return {uri, fileName, mimeType, size}
    const [own, most] = [size, MAX_DIGITAL_ASSET_BYTES].map(bytes =>
      i18n.number(bytes / MEGABYTE, ONE_DECIMAL),
    )
    complain(t`This file has ${own} MB. It can have up to ${most} MB.`)
  }
}

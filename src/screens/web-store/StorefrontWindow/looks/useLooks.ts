import {type RefObject, useState} from 'react'
import {createLatest} from '@/base/latest'
import type {Theme} from '@/lib/web-store/api/themes'
import {lookInUse, STORE_LOOKS, wearLook} from '@/lib/web-store/look/looks'
import {paletteToVars} from '@/lib/web-store/look/vars'
import {useSaveSettings} from '@/state/web-store/queries/themes'
import type {LivePageHandle} from '../page/LivePage'

/** The looks that a theme can wear. A tap shows one at once, and saves it. */
export function useLooks(theme: Theme | undefined, page: RefObject<LivePageHandle | null>) {
  const saveSettings = useSaveSettings()
  const [latest] = useState(createLatest)
  const [wished, setWished] = useState<string>()

  /** Fails with the last of several taps alone. */
  const apply = async (key: string) => {
    const look = STORE_LOOKS.find(one => one.key === key)
    if (!look || !theme) throw new Error('no look')
    const isLast = latest.start()
    page.current?.show('look', paletteToVars(look.palette))
    setWished(key)
    try {
      await saveSettings({
        theme,
        replaces: 'look',
        change: settings => wearLook(settings, look),
      })
      if (isLast()) page.current?.keep('look')
    } catch (error) {
      if (!isLast()) return
      page.current?.takeBack('look')
      // The answer may have been lost on its way, and the look is on.
      page.current?.reload()
      throw error
    } finally {
      if (isLast()) setWished(undefined)
    }
  }

  const wish = STORE_LOOKS.find(({key}) => key === wished)
  return {
    inUse: wished ?? lookInUse(theme?.globalSettings)?.key,
    apply,
    /** The theme as it will be once the wish is saved: until then, a state of its own. */
    worn: theme &&
      wish && {
        ...theme,
        globalSettings: wearLook(theme.globalSettings ?? {}, wish),
        updatedAt: `${theme.updatedAt} ${wished}`,
      },
  }
}

import {useLingui} from '@lingui/react/macro'
import aurora from '@/../assets/app-icons/android_icon_core_aurora.png'
import classic from '@/../assets/app-icons/android_icon_core_classic.png'
import black from '@/../assets/app-icons/android_icon_core_flat_black.png'
import blue from '@/../assets/app-icons/android_icon_core_flat_blue.png'
import white from '@/../assets/app-icons/android_icon_core_flat_white.png'
import midnight from '@/../assets/app-icons/android_icon_core_midnight.png'
import sunrise from '@/../assets/app-icons/android_icon_core_sunrise.png'
import sunset from '@/../assets/app-icons/android_icon_core_sunset.png'
import legacyDark from '@/../assets/app-icons/android_icon_legacy_dark.png'
import legacyLight from '@/../assets/app-icons/android_icon_legacy_light.png'
import {DEFAULT_ICON} from '@/state/device/app-icon'

export interface AppIconEntry {
  /** By which the launcher knows it. */
  id: string
  name: string
  iosImage: () => number
  androidImage: () => number
}

interface AppIconSet {
  title: string
  icons: AppIconEntry[]
}

const entry = (id: string, name: string, picture: number): AppIconEntry => ({
  id,
  name,
  iosImage: () => picture,
  androidImage: () => picture,
})

/** The icons that the app comes with. */
export function useAppIconSets(): {core: AppIconSet; legacy: AppIconSet} {
  const {t} = useLingui()
  const core = [
    entry(DEFAULT_ICON, t({message: 'Classic', context: 'App icon'}), classic),
    entry('CoreAurora', t({message: 'Aurora', context: 'App icon'}), aurora),
    entry('CoreSunrise', t({message: 'Sunrise', context: 'App icon'}), sunrise),
    entry('CoreSunset', t({message: 'Sunset', context: 'App icon'}), sunset),
    entry('CoreMidnight', t({message: 'Midnight', context: 'App icon'}), midnight),
    entry('CoreFlatBlue', t({message: 'Blue', context: 'App icon'}), blue),
    entry('CoreFlatWhite', t({message: 'White', context: 'App icon'}), white),
    entry('CoreFlatBlack', t({message: 'Black', context: 'App icon'}), black),
  ]
  const legacy = [
    entry('LegacyLight', t({message: 'First sketch', context: 'App icon'}), legacyLight),
    entry('LegacyDark', t({message: 'First sketch at night', context: 'App icon'}), legacyDark),
  ]
  return {
    core: {title: t({message: 'Core', context: 'App icons'}), icons: core},
    legacy: {title: t({message: 'Legacy', context: 'App icons'}), icons: legacy},
  }
}

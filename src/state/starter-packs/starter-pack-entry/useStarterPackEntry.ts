import {useEffect, useState} from 'react'
import {IS_ANDROID} from '@/env'
import {
  createStarterPackLinkFromAndroidReferrer,
  httpStarterPackUriToAtUri,
} from '@/lib/links/starter-pack'
import {Referrer} from '@/platform/referrer'
import {SharedPrefs} from '@/platform/shared-prefs'
import {useSetActiveStarterPack} from '@/state/account/logged-out/starter-pack'
import {inviteWithStarterPack} from '@/state/account/logged-out/view'
import {useHasCheckedForStarterPack} from '@/state/preferences'

/** Nobody waits longer than this for a pack that may not exist. */
const PATIENCE = 500

/** Finds the starter pack whose link led to the installation. True once the app may open. */
export function useStarterPackEntry(): boolean {
  const setActiveStarterPack = useSetActiveStarterPack()
  const hasChecked = useHasCheckedForStarterPack()
  const [ready, setReady] = useState(hasChecked)

  useEffect(() => {
    if (ready) return
    if (hasChecked) return setReady(true)
    let isOpen = false
    // Whoever is invited sees that first. A pack that comes later interrupts nobody.
    const open = () => {
      if (isOpen) return
      isOpen = true
      inviteWithStarterPack()
      setReady(true)
    }
    const timer = setTimeout(open, PATIENCE)
    const lookUp = async () => {
      const uri = await (IS_ANDROID ? fromStore() : fromPreferences())
      if (uri) setActiveStarterPack({uri})
    }
    lookUp()
      .catch(() => undefined)
      .then(open)
    return () => clearTimeout(timer)
  }, [ready, setActiveStarterPack, hasChecked])
  return ready
}

async function fromStore(): Promise<string | null> {
  const info = await Referrer.getGooglePlayReferrerInfoAsync()
  return info ? createStarterPackLinkFromAndroidReferrer(info.installReferrer) : null
}

/** Elsewhere whatever installed the app leaves the address behind. It is good for one start. */
async function fromPreferences(): Promise<string | null> {
  const address = SharedPrefs.getString('starterPackUri')
  if (!address) return null
  SharedPrefs.setValue('starterPackUri', null)
  return httpStarterPackUriToAtUri(address)
}

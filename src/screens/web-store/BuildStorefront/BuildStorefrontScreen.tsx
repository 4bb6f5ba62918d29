/*
 * Leads from the choices to a finished store by showing one of three views: `Setup`, `Appearing`
 * or `Done`. The build object made on the first render does the work and publishes its state
 * through `now`; this screen picks the view from that state. A declined result leads back to the
 * choices without changing the build's state.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {useStore} from '@/base/store'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {colorOfHue} from '@/lib/web-store/settings/choices'
import {ensureCloudConsent} from '@/state/assistant/consent'
import {catchSecondTap} from '@/state/shell/layers'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import {createBuild} from '@/state/web-store/build'
import {useBuildStorefrontMutation} from '@/state/web-store/queries/themes'
import {Appearing} from './Appearing'
import {choices} from './choices'
import {Done} from './Done'
import {Setup} from './Setup'

/** The assistant builds a web store from a taste and a colour. */
export function BuildStorefrontScreen() {
  const {t} = useLingui()
  useMinimalShell()
  const {mutateAsync} = useBuildStorefrontMutation()
  // Made in the state initializer, so one build lasts for the whole life of the screen. Creating
  // it during each render would lose its progress.
  const [{now, build, leave}] = useState(() =>
    createBuild({mayAsk: ensureCloudConsent, send: mutateAsync}),
  )
  // `leave` is returned as the cleanup, so it runs when the screen goes away, not when it opens.
  useEffect(() => leave, [leave])
  const state = useStore(now)
  const {taste, hue, instruction} = choices.useValue()
  /** The store that was not liked: whoever wants another one chooses again first. */
  const [declined, setDeclined] = useState(0)
  const start = () => void build({taste, seed: colorOfHue(hue), instruction})
  const tryAnother = () => {
    // "Build" comes to where the finger is.
    catchSecondTap()
    setDeclined(state.count)
  }
  // A result is declined by its count. If count 1 was declined, 1 === 1 shows `Setup`; when a
  // later build is done with count 2, they differ and `Done` appears.
  const isSetup = state.phase === 'setup' || (state.phase === 'done' && declined === state.count)
  return (
    <StudioScreen testID="buildStorefront">
      <StudioHead title={t`Build your storefront`} />
      {isSetup ? (
        <Setup hasFailed={state.hasFailed} onBuild={start} />
      ) : state.phase === 'building' ? (
        <Appearing types={state.shown} isKnown={!!state.themeId} />
      ) : (
        <Done state={state} onAgain={tryAnother} />
      )}
    </StudioScreen>
  )
}

/*
 * Reads the active starter pack for somebody without an account and decides where they go. A
 * placeholder stands in until the pack, its record and the moderation options are all there; a
 * pack that fails to load or can't be shown sends them to the choice between login and sign-up.
 */
import {useEffect} from 'react'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {showableRecord} from '@/lib/starter-packs/showable'
import {LoggedOutScreenState, type SetScreenState} from '@/screens/account/LoggedOut/screen-state'
import {useActiveStarterPack} from '@/state/account/logged-out/starter-pack'
import {useModerationOpts} from '@/state/moderation/options'
import {useStarterPackQuery} from '@/state/starter-packs/queries/query'
import {LandingScreenLoaded} from './LandingScreenLoaded'

/** The starter pack that somebody came for, before they have an account. */
export default function LandingScreen({setScreenState}: {setScreenState: SetScreenState}) {
  const uri = useActiveStarterPack()?.uri
  const {data: starterPack, isError, isFetching} = useStarterPackQuery({uri})
  const moderationOpts = useModerationOpts()
  const starterPackRecord = showableRecord(starterPack)
  // A missing record counts against the pack only once the pack itself is here; before that it is
  // simply not read yet.
  const isUnusable = isError || (!!starterPack && !starterPackRecord)

  // The parent's state must not be set during rendering, so the switch waits for an effect.
  useEffect(() => {
    if (isUnusable) setScreenState(LoggedOutScreenState.S_LoginOrCreateAccount)
  }, [isUnusable, setScreenState])

  if (isFetching || !starterPack || !starterPackRecord || !moderationOpts) {
    return <ListMaybePlaceholder isLoading />
  }
  return (
    <LandingScreenLoaded
      starterPack={starterPack}
      starterPackRecord={starterPackRecord}
      setScreenState={setScreenState}
      moderationOpts={moderationOpts}
    />
  )
}

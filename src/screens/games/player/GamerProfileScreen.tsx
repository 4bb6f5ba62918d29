/*
 * Turns the route's params into a DID and shows the games profile for it. A DID goes straight
 * through, while a handle is resolved first, with a dark page and a back button standing in until
 * that succeeds. With neither, did stays undefined and GamerProfileView shows one's own.
 */
import {View} from 'react-native'
import {Error as LoadError} from '@/components/List/Error'
import {cleanError} from '@/lib/errors/texts'
import {G} from '@/lib/games/look/hub'
import {goneReason} from '@/lib/people/gone'
import {NoAccount} from '@/screens/people/Profile/NoAccount'
import {useResolveDidQuery} from '@/state/feeds/queries/source/resolve-did'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {BackHead} from '../BackHead'
import {NightScreen} from '../NightScreen'
import {GamerProfileView} from './GamerProfileView'

/** The games profile of somebody, who is named by DID or handle; one's own where nobody is. */
export function GamerProfileScreen({route: {params}}: ScreenProps<'GamerProfile'>) {
  const wanted = params?.did ?? params?.name
  // The prefix decides, not the param it came in, so a DID given as name works too.
  const isDid = wanted?.startsWith('did:')
  const {data: found, error, refetch} = useResolveDidQuery(isDid ? undefined : wanted)
  const did = isDid ? wanted : found
  // An account that is gone gets no retry; other errors do.
  const reason = goneReason(error)
  return (
    <NightScreen>
      {wanted && !did ? (
        <View style={{flex: 1, backgroundColor: G.night}}>
          <BackHead />
          {reason ? (
            <NoAccount reason={reason} />
          ) : (
            error && <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
          )}
        </View>
      ) : (
        <GamerProfileView did={did} head={<BackHead />} />
      )}
    </NightScreen>
  )
}

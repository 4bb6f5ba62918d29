import {View} from 'react-native'
import {G} from '@/lib/games/look/hub'
import {useResolveDidQuery} from '@/state/queries/feed-source/resolve-did'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {BackHead} from '../BackHead'
import {NightScreen} from '../NightScreen'
import {GamerProfileView} from './GamerProfileView'

/** The games profile of somebody, who is named by DID or handle; one's own where nobody is. */
export function GamerProfileScreen({route: {params}}: ScreenProps<'GamerProfile'>) {
  const wanted = params?.did ?? params?.name
  const isDid = wanted?.startsWith('did:')
  const {data: found} = useResolveDidQuery(isDid ? undefined : wanted)
  const did = isDid ? wanted : found
  return (
    <NightScreen>
      {wanted && !did ? (
        <View style={{flex: 1, backgroundColor: G.night}} />
      ) : (
        <GamerProfileView did={did} head={<BackHead />} />
      )}
    </NightScreen>
  )
}

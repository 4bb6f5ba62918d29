import {View} from 'react-native'
import {G} from '@/lib/games/look/hub'
import {useResolveDidQuery} from '@/state/queries/feed-source/resolve-did'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {BackHead} from '../BackHead'
import {GamerProfileView} from './GamerProfileView'

/** The games profile of somebody, who is named by DID or handle; one's own where nobody is. */
export function GamerProfileScreen({route: {params}}: ScreenProps<'GamerProfile'>) {
  const wanted = params?.did ?? params?.name
  const isDid = wanted?.startsWith('did:')
  const {data: found} = useResolveDidQuery(isDid ? undefined : wanted)
  const did = isDid ? wanted : found
  if (wanted && !did) return <View style={{flex: 1, backgroundColor: G.night}} />
  return <GamerProfileView did={did} head={<BackHead />} />
}

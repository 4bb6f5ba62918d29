import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Empty} from '@/components/notes/Empty'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Neighborhood, NeighborhoodStats} from '@/lib/distribution/api/types'
import {AnswerPage} from '@/screens/distribution/kit/AnswerPage'
import {Card} from '@/screens/distribution/kit/Card'
import {useDir} from '@/screens/distribution/kit/dir'
import {CountPair} from '@/screens/distribution/kit/Numeral'
import {ProgressTrack} from '@/screens/distribution/kit/ProgressTrack'
import {useNeighborhoodMutations} from '@/state/distribution/queries/mutations'
import {useNeighborhoodStats, useNeighborhoods} from '@/state/distribution/queries/queries'
import {PlaceDialog} from '../offices/PlaceDialog'
import {useDistributionNavigation} from '../routes'
import {zoneColor} from './zoneColor'

/** The parts of towns in which people are looked for. */
export function NeighborhoodsScreen() {
  const {t} = useLingui()
  const navigation = useDistributionNavigation()
  const zones = useNeighborhoods()
  const stats = useNeighborhoodStats()
  const {create} = useNeighborhoodMutations()
  const adding = Dialog.useDialogControl()
  const label = t`Add a zone`
  return (
    <>
      <AnswerPage
        testID="distributionZones"
        title={t`Zones`}
        actions={
          <>
            <HeadButton
              testID="openZoneMap"
              icon={Place}
              label={t`Zone map`}
              onPress={() => navigation.navigate('ZoneMap')}
            />
            <HeadButton testID="addZone" icon={Plus} label={label} onPress={adding.open} />
          </>
        }
        query={zones}
        also={stats}
        failed={t`The zones could not be loaded.`}
        loading={<Loading rows={6} subtitle />}
      >
        {data =>
          data.length ? (
            data.map(zone => (
              <ZoneCard
                key={zone.id}
                zone={zone}
                stats={stats.data?.find(({id}) => id === zone.id)}
                onPress={() => navigation.navigate('ZoneMap', {zoneId: zone.id})}
              />
            ))
          ) : (
            <Empty
              icon={Place}
              sentence={t`A zone is a part of a town. Add one and draw it on the map.`}
              action={{label, onPress: adding.open, primary: true}}
              page
            />
          )
        }
      </AnswerPage>
      <PlaceDialog
        control={adding}
        title={t`New zone`}
        label={t`Add`}
        failed={t`The zone could not be added.`}
        save={({name, commune}) => create.mutateAsync({name, commune: commune || undefined})}
      />
    </>
  )
}

interface CardProps {
  zone: Neighborhood
  stats?: NeighborhoodStats
  onPress: () => void
}

function ZoneCard({zone: {name, commune, color, polygon}, stats, onPress}: CardProps) {
  const {t} = useLingui()
  const theme = useTheme()
  const {row, alignStart} = useDir()
  const {text_contrast_medium} = theme.atoms
  return (
    <Card label={t`Show ${name} on the map`} onPress={onPress} style={[a.p_lg, a.gap_md]}>
      <View style={[row, a.align_center, a.gap_md]}>
        <View style={[DOT, {backgroundColor: zoneColor(color, theme)}]} />
        <View style={[a.flex_1, a.gap_2xs, alignStart]}>
          <Text numberOfLines={1} style={[a.text_md, a.font_bold]}>
            {name}
          </Text>
          {!!commune && <Text style={[a.text_sm, text_contrast_medium]}>{commune}</Text>}
          {!polygon && <Text style={[a.text_sm, text_contrast_medium]}>{t`No shape yet`}</Text>}
        </View>
        {stats && <CountPair size={15} value={stats.confirmed} total={stats.people} />}
      </View>
      {stats && <ProgressTrack value={stats.confirmed} total={stats.people} />}
    </Card>
  )
}

const DOT = {width: 16, height: 16, borderRadius: 8}

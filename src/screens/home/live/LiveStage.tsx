import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {StreamingLive_Stroke2_Corner0_Rounded as Live} from '@/components/icons/StreamingLive'
import {useIslandPress} from '@/components/island/press'
import {StageHead, useStageReady} from '@/components/island/StageHead'
import {useReading} from '@/components/kit/reading'
import {List} from '@/components/List/List'
import {usePull} from '@/components/List/usePull'
import {openOwnLive} from '@/components/live/useOpenLive'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Row} from '@/components/studio-kit/Row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import {nameOrHandle} from '@/lib/strings/display-names'
import {Quiet} from '@/screens/home/room-kit/Quiet'
import {homeRoom} from '@/state/home/home-rooms/rooms'
import {useViewerCountQuery} from '@/state/live/queries/streams'
import type {Found} from '@/state/search/found-people'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useLiveShows} from './shows'

interface Props {
  /** Home names the room itself. */
  head?: boolean
  headerOffset?: number
  bottomSpace: number
  /** Without it nothing is asked for. */
  isActive?: boolean
  onBack?: () => void
  onJoin: (stream: LiveStreamRecord) => void
}

/** Who is on the air now. */
export function LiveStage({
  head = true,
  headerOffset = 0,
  bottomSpace,
  isActive = true,
  onBack = () => {},
  onJoin,
}: Props) {
  const {t} = useLingui()
  const isReady = useStageReady()
  const {shows, isLoading, isError, refetch} = useLiveShows(isActive)
  const pull = usePull(refetch)
  const isWaiting = isLoading || !isReady
  return (
    <View style={a.flex_1}>
      {head && <StageHead title={t(homeRoom('live')!.label)} onBack={onBack} />}
      <List
        testID="liveList"
        data={isWaiting ? [] : shows}
        keyExtractor={({stream}) => stream.id}
        renderItem={({item}) => (
          <LiveRow {...item} isActive={isActive} onPress={() => onJoin(item.stream)} />
        )}
        headerOffset={headerOffset}
        contentContainerStyle={{paddingBottom: bottomSpace}}
        {...pull}
        ListEmptyComponent={
          isWaiting ? (
            <Waiting />
          ) : isError ? (
            <Quiet
              kind="live"
              title={t`The shows could not be loaded`}
              body={t`Check your connection and try again.`}
              way={{label: t`Try again`, onPress: () => void refetch()}}
            />
          ) : (
            <Quiet
              kind="live"
              title={t`Nobody is live right now`}
              body={t`When people go live, they will appear here.`}
              way={{label: t`Go live`, onPress: () => openOwnLive()}}
            />
          )
        }
        ListFooterComponent={isWaiting ? null : <Ways isEmpty={!shows.length} />}
      />
    </View>
  )
}

/** To one's own live, which an empty list offers by itself, and to where people ask to be reminded. */
function Ways({isEmpty}: {isEmpty: boolean}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <View style={[a.px_lg, a.pt_sm]}>
      {!isEmpty && (
        <Row testID="goLive" icon={Live} title={t`Go live`} chevron onPress={() => openOwnLive()} />
      )}
      <Row
        testID="plannedLives"
        icon={Calendar}
        title={t`Planned lives`}
        chevron
        onPress={() => navigation.push('Schedule')}
      />
    </View>
  )
}

interface RowProps {
  stream: LiveStreamRecord
  host: Found
  isActive: boolean
  onPress: () => void
}

function LiveRow({stream: {id, title}, host: {profile}, isActive, onPress}: RowProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {listed, row, inLine} = useReading()
  const press = useIslandPress()
  const lines = useIsTextLarge() ? 2 : 1
  const {data: viewers = 0} = useViewerCountQuery(id, isActive)
  const name = nameOrHandle(profile) ?? ''
  const watching = viewers > 0 && t`${plural(viewers, {one: '# watching', other: '# watching'})}`
  return (
    <Pressable
      testID={`live-${id}`}
      accessibilityRole="button"
      accessibilityLabel={listed([title, name, watching])}
      accessibilityHint={t`Opens the show`}
      {...press(onPress)}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_lg,
        a.px_lg,
        a.py_md,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <UserAvatar live size={56} avatar={profile?.avatar} name={name} style={{margin: 4}} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {title}
        </Text>
        {(name || watching) && (
          <Text
            emoji
            numberOfLines={lines}
            style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}
          >
            {inLine(name, watching)}
          </Text>
        )}
      </View>
    </Pressable>
  )
}

const ROWS = [0, 1, 2, 3]

function Waiting() {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <View testID="liveLoading" accessibilityLabel={t`Loading`}>
      {ROWS.map(at => (
        <View key={at} style={[row, a.align_center, a.gap_lg, a.px_lg, a.py_md]}>
          <LoadingPlaceholder width={56} height={56} style={{borderRadius: 28, margin: 4}} />
          <View style={[a.flex_1, a.gap_sm]}>
            <LoadingPlaceholder width="70%" height={16} />
            <LoadingPlaceholder width="40%" height={12} />
          </View>
        </View>
      ))}
    </View>
  )
}

import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {Inbox_Stroke2_Corner0_Rounded as Inbox} from '@/components/icons/Inbox'
import {MirvakGrid as Desk} from '@/components/icons/MirvakGrid'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {ROOM_ICONS} from '@/components/studio/tabbed-hub/icons'
import {Row} from '@/components/studio-kit/Row'
import {SparklineChart} from '@/components/studio-kit/SparklineChart'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {getBriefing} from '@/lib/studio/briefing'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {openOrdersList} from '@/state/shell/navigation/orders-list'
import {routeOf} from '@/state/shell/routes/table'
import {useBriefingFigures} from '@/state/studio/briefing'
import {useSellerMaturity} from '@/state/studio/maturity'
import {useRevenueAnalyticsQuery} from '@/state/studio/queries/analytics/sales'
import {useVisibleRooms} from '@/state/studio/rooms/stores'

const DAYS = 30
const CHART = 56

/** The shop in short, and the doors to its rooms. */
export function BackRoomContent() {
  const {t, i18n} = useLingui()
  const {textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const navigation = useNavigationDeduped()
  const {isLoading, setupChecklist} = useSellerMaturity()
  const {isKnown, isError, summary, currency, refetch} = useBriefingFigures()
  const rooms = useVisibleRooms()
  if (isLoading || !isKnown) return <BackRoomSkeleton />
  const {title, detail} = getBriefing(summary, i18n._.bind(i18n), currency)
  const waits = !isError && summary.pendingOrders > 0
  return (
    <View testID="backRoom" style={a.gap_lg}>
      <View style={a.gap_xs}>
        <Text emoji accessibilityRole="header" style={[a.text_3xl, a.font_bold, textStart]}>
          {setupChecklist.storeName || t`Your shop`}
        </Text>
        {isError ? (
          <LoadError
            variant="row"
            sentence={t`Your figures could not be loaded.`}
            onRetry={() => void refetch()}
          />
        ) : (
          !waits && (
            <Text style={[a.text_md, textStart, text_contrast_medium]}>
              {[title, detail].filter(Boolean).join('. ')}
            </Text>
          )
        )}
      </View>
      <Surface>
        {waits && (
          <Row
            testID="studioToConfirm"
            icon={Inbox}
            title={title}
            subtitle={detail ?? undefined}
            subtitleLines={2}
            chevron
            onPress={openOrdersList}
          />
        )}
        <Row
          testID="toDesk"
          icon={Desk}
          title={t`Your desk`}
          subtitle={t`What is waiting, and the assistant`}
          chevron
          onPress={() => navigation.push('StudioWorkspace')}
        />
      </Surface>
      <Takings currency={currency} />
      <Surface>
        {rooms.map(({key, route}) => (
          <Row
            key={key}
            testID={`studioRoom-${key}`}
            icon={ROOM_ICONS[key]}
            title={t(routeOf(route)!.title)}
            chevron
            onPress={() => navigation.push(route as 'OrdersHub')}
          />
        ))}
      </Surface>
    </View>
  )
}

/** What came in lately; a press opens all figures. */
function Takings({currency}: {currency: string}) {
  const {t} = useLingui()
  const {textStart} = useReading()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const [width, setWidth] = useState(0)
  const {data} = useRevenueAnalyticsQuery(DAYS)
  const total = data?.totals?.total
  if (total === undefined) return null
  const amount = writePrice(total, currency)
  return (
    <Pressable
      testID="studioTakings"
      accessibilityRole="button"
      accessibilityLabel={t`${amount} in the last 30 days`}
      accessibilityHint={t`Opens the figures`}
      onPress={() => navigation.push('Analytics')}
      style={({pressed}) => [
        a.gap_sm,
        a.p_lg,
        a.curve_continuous,
        {borderRadius: 18},
        pressed ? atoms.bg_contrast_50 : atoms.bg_contrast_25,
      ]}
    >
      <Text style={[a.text_sm, textStart, atoms.text_contrast_medium]}>{t`Last 30 days`}</Text>
      <Text style={[a.text_2xl, a.font_bold, a.tabular, textStart]}>{amount}</Text>
      <View
        style={{height: CHART}}
        onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      >
        <SparklineChart
          gradientId="studioTakings"
          values={data?.daily.map(({revenue = 0}) => revenue) ?? []}
          width={width}
          height={CHART}
        />
      </View>
    </Pressable>
  )
}

/** The back room, until it is there. */
export function BackRoomSkeleton() {
  const {bg_contrast_25} = useTheme().atoms
  const {selfStart} = useReading()
  const block = (width: `${number}%`, height: number, isSmall = false, top = 0) => (
    <View
      style={[
        bg_contrast_25,
        selfStart,
        {width, height, borderRadius: isSmall ? 8 : 14, marginTop: top},
      ]}
    />
  )
  return (
    <View testID="backRoomWaits" style={{gap: 12}}>
      {block('62%', 28, true)}
      {block('42%', 14, true)}
      {block('100%', 96, false, 8)}
      {block('100%', 96)}
      {block('100%', 230, false, 8)}
    </View>
  )
}

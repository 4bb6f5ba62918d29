import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {RefreshControl} from 'react-native'
import Animated, {FadeOut, LinearTransition} from 'react-native-reanimated'
import {useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {useDialogControl} from '@/components/Dialog'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {usePull} from '@/components/List/usePull'
import {openOwnLive} from '@/components/live/useOpenLive'
import {Empty} from '@/components/notes/Empty'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useWanted} from '@/components/settings/settings-kit/useWanted'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {backendNow} from '@/lib/api/mirvak/clock'
import {cleanError} from '@/lib/errors/texts'
import type {ScheduledStream} from '@/lib/live/api/streaming/schedule'
import {PLANNED_MINUTES_EARLY} from '@/lib/live/limits'
import {nameOrHandle, sanitizeDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {useTickEveryMinute} from '@/state/device/tick'
import {
  useCancelScheduledStreamMutation,
  useScheduledStreamsQuery,
  useToggleScheduleReminderMutation,
} from '@/state/live/queries/schedule'
import {useAvoided} from '@/state/people/queries/my-accounts/avoided'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {PlanLiveDialog} from './PlanLiveDialog'
import {whenOf} from './when'

/** Lives that are still to come, the next one first. */
export function ScheduleScreen({route}: ScreenProps<'Schedule'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const hostDid = route.params?.hostDid
  const {data, error, isFetching, refetch} = useScheduledStreamsQuery(hostDid)
  const {currentAccount} = useSession()
  const isOthers = !!hostDid && hostDid !== currentAccount?.did
  const {isPending, isAvoided} = useAvoided()
  const pull = usePull(refetch)
  const plan = useDialogControl()
  /** Of a live that somebody was about to begin. */
  const [title, setTitle] = useState(route.params?.title)
  const goOn = useEffectEvent(() => title && plan.open())
  useEffect(() => void goOn(), [])
  const bottom = useBottomBarOffset(24)
  // Whoever opens the lives of one host wants to see them.
  const planned = (isPending && !hostDid ? undefined : data)
    ?.filter(live => !!hostDid || !isAvoided(live.hostDid))
    .sort((one, other) => Date.parse(one.startsAt) - Date.parse(other.startsAt))
  return (
    <Layout.Screen testID="scheduleScreen">
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>{t`Planned lives`}</Layout.Header.TitleText>
        </Layout.Header.Content>
        {!isOthers && (
          <HeadButton
            testID="planLive"
            icon={Plus}
            label={t`Plan a live`}
            onPress={() => {
              setTitle(undefined)
              plan.open()
            }}
          />
        )}
      </Layout.Header.Outer>
      <Layout.Content
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_md, {paddingBottom: bottom}]}
        refreshControl={
          <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
        }
      >
        {!planned ? (
          error && !isFetching ? (
            <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
          ) : (
            <Surface>
              <Loading rows={3} subtitle />
            </Surface>
          )
        ) : planned.length ? (
          planned.map(live => (
            <Animated.View
              key={live.id}
              layout={LinearTransition.duration(200)}
              exiting={FadeOut.duration(120)}
            >
              <PlannedLive live={live} isOwn={live.hostDid === currentAccount?.did} />
            </Animated.View>
          ))
        ) : isOthers ? (
          <Empty icon={Calendar} sentence={t`No live is planned.`} page />
        ) : (
          <Empty
            icon={Calendar}
            sentence={t`Plan a live, and people can ask to be reminded.`}
            action={{label: t`Plan a live`, primary: true, onPress: plan.open}}
            page
          />
        )}
      </Layout.Content>
      <PlanLiveDialog title={title} control={plan} />
    </Layout.Screen>
  )
}

function PlannedLive({live, isOwn}: {live: ScheduledStream; isOwn: boolean}) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const navigation = useNavigationDeduped()
  const {data: host} = useProfileQuery({did: live.hostDid})
  const name = sanitizeDisplayName(live.hostName) || nameOrHandle(host)
  const goLive = t({message: 'Go live', context: 'Begins a planned live'})
  const when = whenOf(live.startsAt, i18n, new Date(useTickEveryMinute()))
  return (
    <Surface>
      <Row
        leading={<UserAvatar size={44} avatar={host?.avatar} name={name} />}
        accessibilityLabel={listed([live.title, name, when])}
        onPress={() => navigation.push('Profile', {name: live.hostDid})}
      >
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {live.title}
        </Text>
        <Text style={[a.text_sm, a.font_medium, {color: palette.primary_600}]}>{when}</Text>
        <Text emoji numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
          {name}
        </Text>
      </Row>
      {isOwn ? (
        <>
          <Row
            testID={`begin-${live.id}`}
            accessibilityLabel={goLive}
            onPress={() => {
              const isDue =
                Date.parse(live.startsAt) - backendNow() <= PLANNED_MINUTES_EARLY * 60_000
              openOwnLive({title: live.title, planId: isDue ? live.id : undefined})
            }}
          >
            <Text style={[a.text_md, a.font_medium, {color: palette.primary_600}]}>{goLive}</Text>
          </Row>
          <CallOff live={live} />
        </>
      ) : (
        <Reminder live={live} />
      )}
    </Surface>
  )
}

function Reminder({live: {id, reminder = false}}: {live: ScheduledStream}) {
  const {t} = useLingui()
  const {mutateAsync} = useToggleScheduleReminderMutation()
  const [isOn, choose] = useWanted(reminder, wanted => mutateAsync({id, reminder: wanted}))
  return <SwitchRow name={`remind-${id}`} label={t`Remind me`} value={isOn} onChange={choose} />
}

function CallOff({live}: {live: ScheduledStream}) {
  const {t} = useLingui()
  const {danger} = useStatusColors()
  const {mutateAsync} = useCancelScheduledStreamMutation()
  const {once} = useOnce()
  const title = isolated(live.title)
  const callOff = () =>
    once(() =>
      mutateAsync(live.id).then(
        () => Toast.show(t`The live is cancelled`),
        error => Toast.showError(error),
      ),
    )
  const ask = () =>
    Alert.alert(
      live.title ? t`Cancel “${title}”?` : t`Cancel this live?`,
      t`Those who asked to be reminded will hear nothing more of it.`,
      [
        {text: t`Keep it`, style: 'cancel'},
        {text: t`Cancel the live`, style: 'destructive', onPress: callOff},
      ],
    )
  return (
    <Row testID={`call-off-${live.id}`} accessibilityLabel={t`Cancel the live`} onPress={ask}>
      <Text style={[a.text_md, a.font_medium, {color: danger}]}>{t`Cancel the live`}</Text>
    </Row>
  )
}

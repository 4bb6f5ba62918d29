import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useFriendsSheet} from '@/components/games/friends/useFriendsSheet'
import {PageHead, useBackCloses} from '@/components/games/hub/kit'
import {TAB_BAR_H, useHubActive} from '@/components/games/hub/tabs'
import {MirvakSheet, SheetHead, SheetScroll} from '@/components/MirvakSheet'
import {DRELLIN_AVAILABLE} from '@/env/games'
import {GS} from '@/lib/games/look/hub'
import type {OpenRoomEntry} from '@/lib/games/open-rooms'
import {
  GATHERINGS_SHOWN,
  type Gatherings,
  gatheringId,
  isGathering,
  PLACES,
} from '@/lib/games/places'
import {hasGift} from '@/lib/games/tonight-steps'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {dismissInvite, useWaitingInvites} from '@/state/games/invites'
import {useJoinInvite} from '@/state/games/join'
import {useOpenRooms} from '@/state/games/queries/open-rooms'
import {usePurse} from '@/state/games/queries/purse'
import {dismissRecentGame, useRecentGame} from '@/state/games/recent'
import {doorOf, type WorldAction} from '@/state/games/world-actions'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useAnswerInvite} from '@/state/voz/online/invites'
import {useResume} from '../rooms/ResumeRow'
import {useOpenRoom} from '../rooms/useOpenRoom'
import {DailyGift} from '../tonight/DailyGift'
import {Guard} from './Guard'
import {PlaceSheet} from './PlaceSheet'
import {createRuns, type WorldHandle} from './runs'
import {useAppActive} from './useAppActive'
import {usePlaceNames} from './usePlaceNames'
import {WorldView} from './WorldView'

/** Of the page's head, below the phone's own bar. */
const HEAD_H = 58
const SHOWN = PLACES.filter(({kind}) => kind !== 'well' || DRELLIN_AVAILABLE)

interface Props {
  /** The world can't run. */
  onFailed: () => void
}

/** A camp to walk through, whose places lead to the games. */
export const WorldScreen = ({onFailed}: Props) => (
  <Guard onFailed={onFailed}>
    <World />
  </Guard>
)

function World() {
  const {t} = useLingui()
  const {top, bottom} = useSafeAreaInsets()
  const {hasSession, currentAccount} = useSession()
  const {decline} = useAnswerInvite(currentAccount?.did)
  const haptics = useHaptics()
  const isInFront = useAppActive()
  const isSeen = useHubActive()
  const nameOf = usePlaceNames()
  const friends = useFriendsSheet()
  const go = useGo()

  const {rooms} = useOpenRooms(isSeen)
  const gatherings: Gatherings = new Map(
    rooms.slice(0, GATHERINGS_SHOWN).map(room => [gatheringId(room), room]),
  )
  const invites = useWaitingInvites(isSeen)
  const recent = useRecentGame()
  const daily = usePurse().data?.daily
  const door = (id: string, known = gatherings) =>
    doorOf(id, {
      gatherings: known,
      invites,
      recent,
      hasGift: hasGift(daily),
      hasDrellin: DRELLIN_AVAILABLE,
      hasFriends: hasSession,
    })

  const [open, setOpen] = useState<{id: string; isOpen: boolean; room?: OpenRoomEntry}>()
  const [gift, setGift] = useState<{place: string; isOpen: boolean}>()
  const closeSheet = () => setOpen(now => now && {...now, isOpen: false})
  // Who sat there may have gone meanwhile: then the sheet leaves, as it was.
  const isOpen = !!open?.isOpen && (!isGathering(open.id) || gatherings.has(open.id))
  const known = open?.room ? new Map(gatherings).set(open.id, open.room) : gatherings
  useBackCloses(isOpen, closeSheet)

  const view = useRef<WorldHandle>(null)
  const isLive = useRef(true)
  useEffect(() => {
    isLive.current = true
    return () => {
      isLive.current = false
    }
  }, [])
  // A walk can end after one has gone to another page.
  const isLooking = useRef(isSeen)
  useEffect(() => {
    isLooking.current = isSeen
  }, [isSeen])
  const [runs] = useState(createRuns)
  const run = (action: WorldAction, place: string) =>
    runs.run(
      {
        haptics,
        closeSheet,
        go,
        view: () => view.current,
        isLive: () => isLive.current,
        openFriends: ({game}) => friends.open(game),
        openGift: at => setGift({place: at, isOpen: true}),
        dismiss(one) {
          if (one.to === 'dismissResume') return dismissRecentGame()
          // Whoever has asked to a table hears of the answer.
          const asked = invites.find(({id}) => id === one.id)?.asked
          return asked ? decline(asked) : dismissInvite(one.id)
        },
      },
      action,
      place,
      true,
    )

  const closeGift = () => {
    if (!gift?.isOpen) return
    setGift({...gift, isOpen: false})
    view.current?.leave(gift.place)
  }
  useBackCloses(!!gift?.isOpen, closeGift)

  const countOf = (id: string) =>
    id === 'camp.fire' ? door(id).waiting.length : id === 'camp.tea' && daily?.ready ? 1 : 0
  const placeName = open ? nameOf(open.id, known) : ''
  return (
    <View style={StyleSheet.absoluteFill}>
      <WorldView
        ref={view}
        isActive={isSeen && isInFront}
        places={SHOWN}
        gatherings={gatherings}
        nameOf={id => nameOf(id, gatherings)}
        countOf={countOf}
        onArrive={id => isLooking.current && setOpen({id, isOpen: true, room: gatherings.get(id)})}
        top={top + HEAD_H}
        bottom={TAB_BAR_H + bottom}
      />
      <View style={styles.head}>
        <PageHead title={t`World`} />
      </View>
      <MirvakSheet
        open={isOpen}
        onClose={closeSheet}
        label={placeName}
        tone="dusk"
        testID="placeSheet"
        resetKey={open?.id}
      >
        {open && (
          <PlaceSheet
            door={door(open.id, known)}
            placeName={placeName}
            onAction={action => run(action, open.id)}
          />
        )}
      </MirvakSheet>
      <MirvakSheet open={!!gift?.isOpen} onClose={closeGift} label={t`Today’s gift`} tone="dusk">
        <SheetScroll fit head={<SheetHead title={t`Tea`} />}>
          <View style={styles.gift}>
            <DailyGift />
          </View>
        </SheetScroll>
      </MirvakSheet>
      {friends.sheet}
    </View>
  )
}

/** Opens what an action leads to. */
function useGo() {
  const navigation = useNavigationDeduped()
  const openRoom = useOpenRoom()
  const join = useJoinInvite()
  const resume = useResume()
  return (action: WorldAction) => {
    switch (action.to) {
      case 'sig':
        return navigation.push('Voz')
      case 'sigOpenRoom':
        return navigation.push('SigRoom', {create: true, public: true, at: Date.now()})
      case 'mariass':
        return navigation.push('Mariass')
      case 'ronda':
        return navigation.push('Ronda')
      case 'drellin':
        return navigation.push('Drellin')
      case 'store':
        return navigation.push('GamesStore')
      case 'leaderboard':
        return navigation.push('GamesLeaderboard')
      case 'profile':
        return navigation.push('GamerProfile')
      case 'room':
        return openRoom(action.room)
      case 'invite':
        join(action.invite)
        // A table's goes once it is taken.
        if (!action.invite.asked) dismissInvite(action.invite.id)
        return
      case 'resume':
        return resume(action.recent)
    }
  }
}

const styles = StyleSheet.create({
  head: {position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'box-none'},
  gift: {paddingHorizontal: GS.side, paddingBottom: GS.gap},
})
